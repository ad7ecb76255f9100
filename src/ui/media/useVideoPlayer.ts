import { computed, onBeforeUnmount, ref, type Ref, useId, watch } from 'vue'
import { pageStack } from '@/kit/navigation'
import { onPageHide, usePage } from '@/kit/page'
import { useStore } from '@/store/root'

/** How often it is told how far something has played: whoever ends the app loses no more than this. */
const secondsBetween = 5

/** Plays a film or a recording. In the whole app one plays at a time. */
export function useVideoPlayer(
  video: Ref<HTMLMediaElement | null>,
  startAt: () => number,
  /** Hears how far it has come, now and then and whenever it stops: 0 at its end. */
  reached: (seconds: number) => void = () => {},
) {
  const store = useStore()
  const page = usePage()
  const id = useId()
  const state = ref<'waiting' | 'playing' | 'paused' | 'failed'>('waiting')
  const time = ref(0)
  const duration = ref(0)

  let told = 0
  function tell() {
    told = video.value?.ended ? 0 : time.value
    reached(told)
  }

  const pause = () => video.value?.pause()
  /** Counts the attempts. Each needs a new element: one that has failed keeps failing. */
  const attempt = ref(0)
  /** The second at which the next element goes on. */
  let from: number | undefined
  const leaveElement = () => time.value && (from = video.value?.ended ? 0 : time.value)
  function fail() {
    state.value = 'failed'
    leaveElement()
    attempt.value++
  }
  /** Whether the film stays loaded: on the open page and on the one below it. More would fill the phone's memory. */
  const isHeld = computed(() => !pageStack.value.slice(0, -2).includes(page))
  watch(isHeld, held => {
    if (held) return
    leaveElement()
    state.value = 'waiting'
  })
  watch(
    () => store.videoUniqueStr,
    current => current !== id && pause(),
  )
  onPageHide(pause)
  onBeforeUnmount(() => {
    if (state.value === 'playing') tell()
    if (store.videoUniqueStr === id) store.videoUniqueStr = ''
  })

  return {
    state,
    time,
    duration,
    attempt,
    /** Draw the element only while this is true. */
    isHeld,
    toggle() {
      if (!video.value?.paused) return pause()
      store.videoUniqueStr = id
      video.value.play().catch(({ name }: DOMException) => name === 'AbortError' || fail())
    },
    seek(seconds: number) {
      from = time.value = seconds
      if (video.value) video.value.currentTime = seconds
    },
    /** The state follows what the element does, whoever made it do so. */
    events: {
      play: () => (state.value = 'playing'),
      pause() {
        if (state.value !== 'playing') return
        state.value = 'paused'
        tell()
      },
      error: fail,
      timeupdate() {
        time.value = video.value?.currentTime ?? 0
        if (state.value === 'playing' && Math.abs(time.value - told) >= secondsBetween) tell()
      },
      loadedmetadata() {
        duration.value = video.value?.duration ?? 0
        const start = from ?? startAt()
        if (video.value && start) video.value.currentTime = start
      },
    },
  }
}
