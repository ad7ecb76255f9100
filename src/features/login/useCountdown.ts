import { onBeforeUnmount, ref } from 'vue'

/** Until another code may be asked for. It goes by the clock: phones stop the timers of an app that rests. */
export function useCountdown() {
  /** Missing while nothing has to be waited for. */
  const secondsLeft = ref<number>()
  let timer: ReturnType<typeof setInterval> | undefined
  onBeforeUnmount(() => clearInterval(timer))

  function start() {
    const end = Date.now() + 60_000
    const count = () => {
      const left = Math.ceil((end - Date.now()) / 1000) - 1
      secondsLeft.value = left < 0 ? undefined : left
      if (left < 0) clearInterval(timer)
    }
    clearInterval(timer)
    timer = setInterval(count, 1000)
    count()
  }

  return { secondsLeft, start }
}
