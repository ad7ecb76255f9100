import { followTaps } from '@/kit/doubleTap'

/** Makes a task for taps: it does nothing while an earlier tap's task is still going on, or right after another tap. */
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
