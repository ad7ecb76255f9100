import { topPage } from '@/kit/navigation'
import { withSpinner } from '@/ui/withSpinner'

/** Waits for a call that leads on to another page. Gives `false` when the member has left this one: don't move them. */
export async function unlessLeft<Answer>(call: Promise<Answer>): Promise<Answer | false> {
  const page = topPage.value
  const answer = await withSpinner(call)
  return topPage.value === page && answer
}
