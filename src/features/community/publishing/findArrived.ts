import { hasSameWords, isAlike } from '@/api/alike'
import { myPost } from '@/api/posts'
import { getDraftList } from '@/api/publishing'
import { type PostRecord } from '@/api/records'
import { type Id, isLost, isOk, isSameId } from '@/api/reply'
import { getUserId } from '@/api/session'
import { toast } from '@/kit/dialogs'
import { postKinds } from '@/ui/publishing/postKinds'
import type { Body, Writing } from './writing'

/** Those of a long post are in its text: then nothing was sent beside it. */
const holdsPictures = ({ image = [] }: OwnPost, body: Body) =>
  !body.image ||
  isAlike(
    image.map(({ image }) => image),
    JSON.parse(body.image),
  )

type OwnPost = Pick<PostRecord, 'id' | 'title' | 'content' | 'image'>

const isDraft = ({ draft }: Body) => Number(draft) === 1
/** Whether what is sent replaces a post or draft: then sending it twice does no harm. */
const replaces = (body: Body) => !!body.id || (isDraft(body) && !!body.draft_id)

/** The member's latest posts or drafts. Nothing when no answer came. */
async function latestOwn({ kind }: Writing, body: Body): Promise<OwnPost[] | undefined> {
  if (isDraft(body)) {
    const reply = await getDraftList({ page: 1, type: postKinds[kind].list })
    if (isLost(reply)) return undefined
    return isOk(reply) ? reply.data.map(({ id, title, summary }) => ({ id, title, content: summary })) : []
  }
  const reply = await myPost({ uid: getUserId() || 0, page: 1 })
  if (isLost(reply)) return undefined
  return (isOk(reply) && reply.data.list) || []
}

/** The ids of posts or drafts before something is sent: any other id is new afterwards. Nothing when no answer came. */
export const idsBefore = async (writing: Writing, body: Body) =>
  replaces(body) ? [] : (await latestOwn(writing, body))?.map(({ id }) => id)

/** The new posts or drafts that have come of what was sent. Nothing when no answer came. */
async function arrivedOf(writing: Writing, body: Body, before: Id[]) {
  const isWordless = [body.title, body.content].every(text => hasSameWords(text, ''))
  return (await latestOwn(writing, body))?.filter(
    one =>
      !before.some(id => isSameId(id, one.id)) &&
      hasSameWords(one.title, body.title) &&
      hasSameWords(one.content, body.content) &&
      // Posts without a text differ only in their pictures.
      (!isWordless || isDraft(body) || holdsPictures(one, body)),
  )
}

/** Tells when a new post stands there twice: browsers repeat what a broken connection hasn't answered. */
export async function tellIfTwice(writing: Writing, body: Body, before: Id[]) {
  if (isDraft(body) || replaces(body)) return
  const arrived = await arrivedOf(writing, body, before)
  const remedy = Number(body.award_score) ? '悬赏可能多扣，请联系客服核对' : '请删除其中一篇'
  if (arrived && arrived.length > 1) toast(`内容被发布了两次，${remedy}`, { duration: 8000, holds: 3000 })
}

/**
 * Looks for what was sent without an answer: it may have been taken all the same. Then the writing goes on with that
 * post or draft, so that there is only one. Tells whether the post was published; nothing when no answer came.
 */
export async function findArrived(writing: Writing): Promise<boolean | undefined> {
  if (!writing.unanswered || writing.id) return false
  const { body, before = [] } = writing.unanswered
  if (replaces(body)) return false
  const arrived = await arrivedOf(writing, body, before)
  if (!arrived) return undefined
  const [found] = arrived
  if (found && !isDraft(body)) {
    writing.id = found.id
    return true
  }
  writing.unanswered = undefined
  // 3 is the status of every draft that was just saved.
  if (found) writing.draft ??= { id: found.id, status: 3 }
  return false
}
