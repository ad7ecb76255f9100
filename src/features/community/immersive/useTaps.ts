import { onBeforeUnmount } from 'vue'

interface Taps {
  single: () => void
  double: () => void
}

/** Tells one tap from two. A single tap acts only after a moment, when no second one has followed. */
export function useTaps({ single, double }: Taps) {
  let count = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  /** For when the tapped video is no longer in sight. */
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
