/** No finger wants the second half of a double tap. */
const doubleTap = 400

/** Taps do nothing while what an earlier one began is still going on, or when they come right after it. */
export function singly<Args extends unknown[]>(task: (...args: Args) => Promise<unknown>) {
  let busy = false
  let free = 0
  return async (...args: Args) => {
    // No timer: on a busy phone it would come after a tap that is late enough.
    if (busy || performance.now() < free) return
    busy = true
    free = performance.now() + doubleTap
    try {
      await task(...args)
    } finally {
      busy = false
    }
  }
}
