import { type Id, isLost, isOk, lostReply, mayBeDone, okReply, type Reply } from '@/api/reply'

/** What is kept with a comment until the back end has answered it. */
export interface SentOnce {
  /** What was sent and got no answer: the back end may have taken it. */
  unanswered?: string
  /** The member's newest comment in the same place before this one. Missing when there was none. */
  before?: Id
}

interface Sending<Own> {
  /** The member's newest comment in the same place. */
  newestOwn: () => Promise<Reply<Own | undefined>>
  isIt: (own: Own) => boolean
  send: () => Promise<Reply>
}

/** Sends a comment, but not twice: if the last one may have arrived, it looks first whether it has arrived. */
export async function sendOnce<Own extends { id: Id }>(
  written: SentOnce,
  body: string,
  { newestOwn, isIt, send }: Sending<Own>,
): Promise<Reply> {
  const newest = await newestOwn()
  // Without knowing what was there before, any older comment would pass for this one.
  if (isLost(newest)) return lostReply
  const own = isOk(newest) ? newest.data : undefined
  if (written.unanswered !== body) written.before = own?.id
  else if (own && Number(own.id) > Number(written.before ?? 0) && isIt(own))
    return okReply({ info: '评论成功' })
  written.unanswered = body
  const reply = await send()
  if (!mayBeDone(reply)) written.unanswered = undefined
  return reply
}
