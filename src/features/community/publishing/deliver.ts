import { isLost, isOk, lostReply, mayBeDone, okReply, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { changedFields, hasTaken } from '@/store/mergeChanges'
import { arrivedIn, insist, sendNew } from '@/ui/publishing/sendOnce'
import { isDraft, placeFor } from './ownPlaces'
import { type Here, mayReplace, writingNow } from './replacing'
import type { OpenWriting } from './useWriting'
import { type Body, emptyWriting, type Writing } from './writing'

/** Whether what is sent replaces a post or draft: then sending it twice does no harm. */
const replaces = (body: Body) => !!body.id || (isDraft(body) && !!body.draft_id)

/**
 * A new one that went out without a sure answer may have arrived since: from then on the member edits that. Tells whether
 * it has, and nothing was changed here since; a lost answer means that nobody knows.
 */
export async function findArrived({ writing, first, known }: OpenWriting): Promise<Reply<boolean>> {
  const { unanswered: sent } = writing
  if (!sent || writing.id || replaces(sent.body)) return okReply(false)
  const reply = await placeFor(writing, sent.body)()
  if (isLost(reply)) return lostReply
  const [found] = isOk(reply) ? arrivedIn(reply.data, sent) : []
  if (!found) return okReply(false)
  // What was sent is what the edit begins with.
  first.value = { ...first.value, ...known.value.sent }
  const isAsSent = !changedFields(first.value, writing).some(field => field !== 'unanswered')
  writing.unanswered = undefined
  // 3 is the status of every draft that was just saved.
  if (isDraft(sent.body)) writing.draft ??= { id: found.id, status: 3 }
  else writing.id = found.id
  return okReply(isAsSent)
}

/**
 * Call it before a writing is sent. Gives true when it may go out, nothing when it has to wait: the member knows why. Any
 * reply is the end of it: the back end has it already, or doesn't answer.
 */
export async function mayGoOut(
  opened: OpenWriting,
  asDraft: boolean,
  isHere: Here,
): Promise<true | Reply<undefined> | undefined> {
  const { writing } = opened
  const found = await findArrived(opened)
  if (!isOk(found)) return found
  // A draft that has arrived isn't published yet.
  if (found.data && (asDraft || writing.id)) return okReply(undefined)
  if (asDraft && writing.id) return void toast('这篇内容已经发布，修改后请重新发布')
  return (await mayReplace(opened, isHere)) || undefined
}

interface Delivery<Answer> {
  /** What of a writing this call sends. */
  fields: (writing: Writing) => object
  send: () => Promise<Reply<Answer>>
}

/** Sends a writing. Without a sure answer it looks at once whether the back end has it. */
export async function deliver<Answer>(
  { writing, first, note }: OpenWriting,
  body: Body,
  { fields, send }: Delivery<Answer>,
): Promise<Reply<Answer | undefined>> {
  if (!replaces(body)) {
    const place = placeFor(writing, body)
    const remedy = Number(body.award_score) ? '悬赏可能多扣，请联系客服核对' : '请删除其中一篇'
    const ifTwice = isDraft(body) ? undefined : `内容被发布了两次，${remedy}`
    return sendNew(body, { place, note: sent => note(sent && { ...sent, body }), send, ifTwice })
  }
  const before = { ...emptyWriting(writing.kind), ...first.value }
  note({ body })
  const reply = await send()
  if (!mayBeDone(reply)) return reply
  const now = await insist(async () => (await writingNow(writing)) ?? lostReply)
  if (isOk(now) && hasTaken(fields(writing), fields(before), fields(now.data))) return okReply(undefined)
  return reply
}
