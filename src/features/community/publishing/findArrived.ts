import { getDraftList, myPost, type ThreadFields } from '@/api/posts'
import { type PostRecord } from '@/api/records'
import { isLost, isOk } from '@/api/reply'
import { getUserId } from '@/store/member'
import { postKinds } from '@/ui/publishing/postKinds'
import type { Writing } from './writing'

/** Texts as they can be compared: the back end may have tidied the markup. */
const plain = (text = '') => text.replace(/<[^>]+>|&nbsp;|\s/g, '')

/** Files keep their names, wherever the back end stores them. */
function holdsPictures({ image = [] }: PostRecord, body: ThreadFields) {
  const sent: string[] = JSON.parse(body.image || '[]')
  const names = sent.map(path => path.slice(path.lastIndexOf('/') + 1))
  return names.every((name, place) => image[place]?.image.includes(name))
}

const tenMinutes = 600

/**
 * What was sent without an answer may have been taken all the same. Then the writing goes on with that post or draft,
 * so that nothing stands there twice. Tells whether the post has been published; nothing when nobody knows.
 */
export async function findArrived(writing: Writing): Promise<boolean | undefined> {
  const { unanswered, kind } = writing
  if (!unanswered) return false
  const { body, time } = unanswered
  const isDraft = Number(body.draft) === 1
  // These take the place of what is there.
  if (body.id || (isDraft && body.draft_id)) return false
  const isSame = ({ title = '', content }: { title?: string; content?: string }) =>
    plain(title) === plain(body.title) && plain(content) === plain(body.content)
  const hasText = plain(body.title) || plain(body.content)

  if (isDraft) {
    const reply = await getDraftList({ page: 1, type: postKinds[kind].list })
    if (isLost(reply)) return undefined
    const found = isOk(reply) && reply.data.find(({ title, summary }) => isSame({ title, content: summary }))
    // Its status is that of every draft that was just saved.
    if (found) writing.draft ??= { id: found.id, status: 3 }
    writing.unanswered = undefined
    return false
  }
  const reply = await myPost({ uid: getUserId() || 0, page: 1 })
  if (isLost(reply)) return undefined
  const posts = (isOk(reply) && reply.data.list) || []
  const found = posts.find(
    post =>
      isSame(post) &&
      // Without a text only their pictures tell two posts apart.
      (hasText || holdsPictures(post, body)) &&
      Math.abs(Number(post.create_new_time ?? 0) - time / 1000) < tenMinutes,
  )
  if (found) writing.id = found.id
  writing.unanswered = undefined
  return !!found
}
