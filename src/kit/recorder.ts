import { localAddress } from './files'
import { wavOf } from './wav'

export interface Recorded {
  /** Local address of a WAV file. */
  file: string
  /** Seconds. */
  time: number
}

/** Speech needs no more, and the file stays small. */
const rate = 16_000

/** Begins to record, and gives a function that ends the recording. Rejects when the microphone can't be used. */
export async function record(): Promise<() => Promise<Recorded>> {
  const microphone = await navigator.mediaDevices.getUserMedia({ audio: true })
  const close = () => microphone.getTracks().forEach(track => track.stop())
  try {
    const recorder = new MediaRecorder(microphone)
    const pieces: Blob[] = []
    recorder.ondataavailable = ({ data }) => pieces.push(data)
    const stopped = new Promise(resolve => (recorder.onstop = resolve)).then(close)
    recorder.start()

    return async () => {
      if (recorder.state !== 'inactive') recorder.stop()
      await stopped
      // Browsers record in formats of their own.
      const context = new OfflineAudioContext(1, 1, rate)
      const sound = await context.decodeAudioData(await new Blob(pieces).arrayBuffer())
      const wav = wavOf(sound.getChannelData(0), sound.sampleRate)
      return { file: localAddress(new File([wav], 'voice.wav', { type: wav.type })), time: sound.duration }
    }
  } catch (error) {
    close()
    throw error
  }
}
