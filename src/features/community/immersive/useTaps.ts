import { onBeforeUnmount } from 'vue'

interface Taps {
  single: () => void
  double: () => void
}

/** One tap means something else than two: it waits whether a second one follows. */
export function useTaps({ single, double }: Taps) {
  let count = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  /** What was tapped is no longer in sight. */
  function forget() {
    clearTimeout(timer)
    count = 0
  }
  onBeforeUnmount(forget)

  return {
    forget,
    tap() {
      clearTimeout(timer)
      count++
      timer = setTimeout(() => {
        const act = count === 1 ? single : double
        forget()
        act()
      }, 300)
    },
  }
}
