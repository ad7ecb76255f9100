import { myPost } from '@/api/posts'
import { getDraftList } from '@/api/publishing'
import { getQuestionnaireDetail } from '@/api/questionnaires'
import type { PostRecord } from '@/api/records'
import { isLost, isOk, isOn, lostReply, okReply, partOf, type Reply } from '@/api/reply'
import { getUserId } from '@/api/session'
import { postKinds } from '@/ui/publishing/postKinds'
import type { Own, Place } from '@/ui/publishing/sendOnce'
import type { Body, Writing } from './writing'

export const isDraft = ({ draft }: Pick<Body, 'draft'>) => Number(draft) === 1

/** The member's own posts, as far as the newest: pinned ones come first. */
async function ownPosts(): Promise<Reply<Own[]>> {
  const posts: PostRecord[] = []
  for (let page = 1; ; page++) {
    const reply = await myPost({ uid: getUserId() || 0, page })
    if (isLost(reply)) return lostReply
    const found = (isOk(reply) && reply.data.list) || []
    posts.push(...found)
    const isFound = found.some(({ personal_top }) => !isOn(personal_top))
    if (isFound || !found.length || page > 9) break
  }
  return okReply(
    posts.map(({ image = [], create_new_time: made, ...post }) => ({
      ...post,
      image: image.map(({ image }) => image),
      made,
    })),
  )
}

/** Where what is sent of a new writing will stand. */
export const placeFor =
  ({ kind, survey }: Writing, body: Body): Place =>
  () => {
    if (isDraft(body))
      return partOf(getDraftList({ page: 1, type: postKinds[kind].list }), drafts =>
        drafts.map(({ id, title, summary }) => ({ id, title, content: summary })),
      )
    // A questionnaire itself tells its post, whatever that says by now.
    if (survey?.id)
      return partOf(getQuestionnaireDetail({ id: survey.id }), ({ thread }) =>
        Number(thread) ? [{ ...body, id: thread, image: undefined }] : [],
      )
    return ownPosts()
  }
