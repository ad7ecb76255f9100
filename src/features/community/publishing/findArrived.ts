import { getDraftList, myPost, type ThreadFields } from '@/api/posts'
import { type PostRecord } from '@/api/records'
import { isLost, isOk, isSameId } from '@/api/reply'
import { getUserId } from '@/api/tokens'
import { postKinds } from '@/ui/publishing/postKinds'
import type { Writing } from './writing'

/** Texts as they can be compared: the back end may have tidied the markup. */
const plain = (text = '') => text.replace(/<[^>]+>|&nbsp;|\s/g, '')

/** Files keep their names, wherever the back end stores them. */
function holdsPictures({ image = [] }: OwnOne, body: ThreadFields) {
  const sent: string[] = JSON.parse(body.image || '[]')
  const names = sent.map(path => path.slice(path.lastIndexOf('/') + 1))
  return names.every((name, place) => image[place]?.image.includes(name))
}

type OwnOne = Pick<PostRecord, 'id' | 'title' | 'content' | 'image'>

const isDraft = ({ draft }: ThreadFields) => Number(draft) === 1
/** It takes the place of what is there, however often it is sent. */
const replaces = (body: ThreadFields) => !!body.id || (isDraft(body) && !!body.draft_id)

/** What the member wrote last: posts, or drafts. Nothing when nobody knows. */
async function ownOnes({ kind }: Writing, body: ThreadFields): Promise<OwnOne[] | undefined> {
  if (isDraft(body)) {
    const reply = await getDraftList({ page: 1, type: postKinds[kind].list })
    if (isLost(reply)) return undefined
    return isOk(reply) ? reply.data.map(({ id, title, summary }) => ({ id, title, content: summary })) : []
  }
  const reply = await myPost({ uid: getUserId() || 0, page: 1 })
  if (isLost(reply)) return undefined
  return (isOk(reply) && reply.data.list) || []
}

/** What is there before something is sent: whatever has another id afterwards is new. Nothing when nobody knows. */
export const idsBefore = async (writing: Writing, body: ThreadFields) =>
  replaces(body) ? [] : (await ownOnes(writing, body))?.map(({ id }) => id)

/**
 * What was sent without an answer may have been taken all the same. Then the writing goes on with that post or draft,
 * so that nothing stands there twice. Tells whether the post has been published; nothing when nobody knows.
 */
export async function findArrived(writing: Writing): Promise<boolean | undefined> {
  if (!writing.unanswered) return false
  const { body, before = [] } = writing.unanswered
  if (replaces(body)) return false
  const own = await ownOnes(writing, body)
  if (!own) return undefined
  const hasText = plain(body.title) || plain(body.content)
  const found = own.find(
    one =>
      !before.some(id => isSameId(id, one.id)) &&
      plain(one.title) === plain(body.title) &&
      plain(one.content) === plain(body.content) &&
      // Without a text only their pictures tell two posts apart.
      (hasText || isDraft(body) || holdsPictures(one, body)),
  )
  writing.unanswered = undefined
  if (!isDraft(body)) {
    if (found) writing.id = found.id
    return !!found
  }
  // Its status is that of every draft that was just saved.
  if (found) writing.draft ??= { id: found.id, status: 3 }
  return false
}
