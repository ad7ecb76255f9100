import { onBeforeUnmount, ref, type Ref, useId, watch } from 'vue'
import { onPageHide } from '@/kit/page'
import { useStore } from '@/store/root'

/** Plays a film or a recording. In the whole app one plays at a time. */
export function useVideoPlayer(
  video: Ref<HTMLMediaElement | null>,
  startAt: () => number,
  /** Hears where it has stopped: 0 at its end. */
  left: (seconds: number) => void = () => {},
) {
  const store = useStore()
  const id = useId()
  const state = ref<'waiting' | 'playing' | 'paused' | 'failed'>('waiting')
  const time = ref(0)
  const duration = ref(0)

  const pause = () => video.value?.pause()
  /** Each needs an element of its own: one that has failed keeps failing. */
  const attempt = ref(0)
  /** Where a lost line has ended it: the next one goes on from there. */
  let reached = 0
  function fail() {
    state.value = 'failed'
    reached = time.value
    attempt.value++
  }
  watch(
    () => store.videoUniqueStr,
    current => current !== id && pause(),
  )
  onPageHide(pause)
  onBeforeUnmount(() => {
    if (state.value === 'playing') left(time.value)
    if (store.videoUniqueStr === id) store.videoUniqueStr = ''
  })

  return {
    state,
    time,
    duration,
    attempt,
    toggle() {
      if (!video.value?.paused) return pause()
      store.videoUniqueStr = id
      video.value.play().catch(({ name }: DOMException) => name === 'AbortError' || fail())
    },
    seek(seconds: number) {
      if (video.value) video.value.currentTime = seconds
    },
    /** The state follows what the element does, whoever made it do so. */
    events: {
      play: () => (state.value = 'playing'),
      pause() {
        if (state.value !== 'playing') return
        state.value = 'paused'
        left(video.value?.ended ? 0 : time.value)
      },
      error: fail,
      timeupdate: () => (time.value = video.value?.currentTime ?? 0),
      loadedmetadata() {
        duration.value = video.value?.duration ?? 0
        const from = reached || startAt()
        if (video.value && from) video.value.currentTime = from
      },
    },
  }
}
