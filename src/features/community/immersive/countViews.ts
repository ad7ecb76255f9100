import { addViewOne } from '@/api/posts'
import { type Id, isLost, isOk, wordsOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'

/** Counts one view each time that a film is played through, as soon as enough of it was seen. */
export function countViews(id: Id) {
  let counted = false
  let before = 0

  async function count() {
    counted = true
    const reply = await addViewOne({ id })
    if (!isOk(reply) && !isLost(reply)) toast(wordsOf(reply))
  }

  /** To be called as the film plays, with its time in seconds. */
  return (time: number, duration: number) => {
    const isEnough = time > (duration < 100 ? duration / 10 : 10)
    // The film has begun anew.
    if (time < before && !isEnough) counted = false
    before = time
    if (isEnough && !counted) void count()
  }
}
