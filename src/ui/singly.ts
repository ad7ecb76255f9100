/** No finger wants the second half of a double tap. */
const doubleTap = 400

/** Taps do nothing while what an earlier one began is still going on, or when they come right after it. */
export function singly<Args extends unknown[]>(task: (...args: Args) => Promise<unknown>) {
  let busy = false
  return async (...args: Args) => {
    if (busy) return
    busy = true
    const free = performance.now() + doubleTap
    try {
      await task(...args)
    } finally {
      const rest = free - performance.now()
      if (rest > 0) setTimeout(() => (busy = false), rest)
      else busy = false
    }
  }
}
