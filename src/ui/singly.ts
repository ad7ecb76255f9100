import { followTaps } from '@/kit/doubleTap'

/** Taps do nothing while what an earlier one began is still going on, or when they come right after it. */
export function singly<Args extends unknown[], Result>(task: (...args: Args) => Promise<Result>) {
  let busy = false
  const goesOnWithLast = followTaps()
  return async (...args: Args) => {
    if (goesOnWithLast() || busy) return
    busy = true
    try {
      return await task(...args)
    } finally {
      busy = false
    }
  }
}
