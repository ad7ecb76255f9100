import { onBeforeUnmount, ref } from 'vue'
import { uploadAudio } from '@/api/upload'
import { toast } from '@/kit/dialogs'
import { onPageHide } from '@/kit/page'
import { record, type Recorded } from '@/kit/recorder'
import { useSending } from './useSending'
import { useOpenWriting } from './useWriting'

const longest = 60

/** The voice recording of a writing. It goes on for as long as the member holds the button. */
export function useVoice() {
  const { writing } = useOpenWriting()
  const sendPart = useSending()
  const seconds = ref(0)
  const isRecording = ref(false)
  let isHeld = false
  let end: (() => Promise<Recorded>) | undefined
  let clock: ReturnType<typeof setInterval> | undefined

  async function send() {
    if (!writing.voice) return
    const hasArrived = await sendPart(writing.voice, uploadAudio, ({ file_id, media_url }) => ({
      id: file_id,
      url: media_url,
    }))
    if (hasArrived === false) remove()
  }
  // The recording hadn't arrived when the page was closed.
  void send()

  async function start() {
    if (isHeld || end) return
    isHeld = true
    let begun: () => Promise<Recorded>
    try {
      begun = await record()
    } catch (error) {
      console.error(error)
      isHeld = false
      return toast('无法使用麦克风，请检查权限')
    }
    // The member may have let go while the phone was asking for the microphone, and have pressed again.
    if (!isHeld || end) return void begun().catch(console.error)
    end = begun
    isRecording.value = true
    seconds.value = 0
    clock = setInterval(() => {
      if (++seconds.value < longest) return
      toast(`最长录制时间不能超过${longest}秒`)
      void stop()
    }, 1000)
  }

  async function stop() {
    isHeld = false
    clearInterval(clock)
    const wasRecording = isRecording.value
    isRecording.value = false
    const finish = end
    if (!finish) return
    end = undefined
    const recorded = await finish().catch(console.error)
    if (!wasRecording) return
    if (!recorded) return toast('录音失败，请重试')
    if (recorded.time < 1) return toast('录音时间太短')
    remove()
    writing.voice = {
      id: '',
      url: '',
      time: Math.min(longest, Math.round(recorded.time)),
      local: recorded.file,
    }
    void send()
  }
  onPageHide(stop)
  onBeforeUnmount(stop)

  function remove() {
    if (writing.voice) writing.voice.local = undefined
    writing.voice = undefined
  }

  return { seconds, isRecording, start, stop, send, remove }
}
