import { topPage } from '@/kit/navigation'
import { withSpinner } from '@/ui/withSpinner'

/** For a call that leads on to another page: whoever has gone on meanwhile is left alone, and the answer is `false`. */
export async function unlessLeft<Answer>(call: Promise<Answer>): Promise<Answer | false> {
  const page = topPage.value
  const answer = await withSpinner(call)
  return topPage.value === page && answer
}
