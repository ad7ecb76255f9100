import { tapTime } from '@/kit/doubleTap'

/** No finger wants the second half of a double tap. */
const doubleTap = 400

/** Taps do nothing while what an earlier one began is still going on, or when they come right after it. */
export function singly<Args extends unknown[]>(task: (...args: Args) => Promise<unknown>) {
  let busy = false
  let free = 0
  return async (...args: Args) => {
    const time = tapTime()
    if (busy || time < free) return
    busy = true
    free = time + doubleTap
    try {
      await task(...args)
    } finally {
      busy = false
    }
  }
}
