/** Taps do nothing while what an earlier one began is still going on. */
export function singly<Args extends unknown[]>(task: (...args: Args) => Promise<unknown>) {
  let busy = false
  return async (...args: Args) => {
    if (busy) return
    busy = true
    try {
      await task(...args)
    } finally {
      busy = false
    }
  }
}
