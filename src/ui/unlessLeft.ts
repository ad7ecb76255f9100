import type { Question } from '@/api/reply'
import { stayed } from '@/kit/navigation'
import { withSpinner } from '@/ui/withSpinner'

/** Counts what members have wished for here: only the last of it leads on. */
let wishes = 0

/**
 * Waits for the answer to a question of the page itself, such as what it needs to lead on. Gives `false` when the member
 * has gone on meanwhile, to another page, sheet or wish: leave them in peace. Not for what was sent: how that has ended
 * they want to know wherever they are. Tell them, and then ask `stayed()`.
 */
export async function unlessLeft<Answer>(call: Question<Answer>): Promise<Answer | false> {
  const isHere = stayed()
  const wish = ++wishes
  const answer = await withSpinner(call)
  return isHere() && wish === wishes && answer
}
