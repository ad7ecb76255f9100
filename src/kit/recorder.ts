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
  const context = new AudioContext()
  const close = () => {
    microphone.getTracks().forEach(track => track.stop())
    void context.close()
  }
  try {
    // Not a `MediaRecorder`: iPhones can't decode what their own one writes.
    const listener = context.createScriptProcessor(4096, 1, 1)
    // A sample of silence: after a quick tap there is nothing else, and no browser decodes an empty file.
    const pieces = [new Float32Array(1)]
    listener.onaudioprocess = ({ inputBuffer }) => void pieces.push(inputBuffer.getChannelData(0).slice())
    context.createMediaStreamSource(microphone).connect(listener)
    listener.connect(context.destination)
    // Phones need a moment before they hear anything, and the member speaks as soon as the button says so.
    await context.resume()

    return async () => {
      listener.disconnect()
      close()
      const samples = new Float32Array(await new Blob(pieces).arrayBuffer())
      // Browsers lower the rate well only while they decode: elsewhere every hiss becomes a whistle.
      const full = await wavOf(samples, context.sampleRate).arrayBuffer()
      const sound = await new OfflineAudioContext(1, 1, rate).decodeAudioData(full)
      const wav = wavOf(sound.getChannelData(0), rate)
      return { file: localAddress(new File([wav], 'voice.wav', { type: wav.type })), time: sound.duration }
    }
  } catch (error) {
    close()
    throw error
  }
}
