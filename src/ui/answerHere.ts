import { topPage } from '@/kit/navigation'
import { answered } from '@/ui/answered'

/** For a call that leads on to another page: whoever has gone on meanwhile is left alone, and the answer is `false`. */
export async function answerHere<Answer>(call: Promise<Answer>): Promise<Answer | false> {
  const page = topPage.value
  const answer = await answered(call)
  return topPage.value === page && answer
}
