import { mayBeDone, okReply, type Outcome } from '@/api/reply'
import { forAsker, watchMember } from '@/api/session'

/**
 * The answer to a change whose outcome can be looked up, such as a deletion. When no answer comes, or a refusal, as of a
 * second try, `isDone` looks: what is done is a yes, with the words `told`.
 */
export async function orDone<Data>(
  call: Promise<Outcome<Data>>,
  isDone: () => Promise<boolean>,
  told = 'ok',
): Promise<Outcome<Data | undefined>> {
  const isSame = watchMember()
  const reply = await call
  return mayBeDone(reply) && isSame() && (await forAsker(isDone))
    ? { ...okReply(undefined), msg: told }
    : reply
}
