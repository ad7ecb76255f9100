import { computed, onBeforeUnmount, ref } from 'vue'

/**
 * Counts the seconds until another code may be asked for, by the clock: phones stop the timers of an app that rests.
 * `end`, in ms, may be kept by the caller, for a page that is closed and opened again meanwhile.
 */
export function useCountdown(end = ref(0)) {
  const now = ref(0)
  let timer: ReturnType<typeof setTimeout> | undefined
  onBeforeUnmount(() => clearTimeout(timer))

  function count() {
    clearTimeout(timer)
    now.value = Date.now()
    if (now.value < end.value) timer = setTimeout(count, 1000)
  }
  count()

  return {
    /** Missing while nothing has to be waited for. */
    secondsLeft: computed(() => {
      const left = Math.ceil((end.value - now.value) / 1000) - 1
      return left < 0 ? undefined : left
    }),
    start() {
      end.value = Date.now() + 60_000
      count()
    },
    stop() {
      end.value = 0
      count()
    },
  }
}
