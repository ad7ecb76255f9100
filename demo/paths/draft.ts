/*
 * Lists, opens and deletes the drafts that members keep in the site's `drafts`. Every call goes
 * through `loggedIn` and matches the member's uid, so another member's draft is answered as
 * missing.
 */
import { type Call, type Paths, loggedIn, ok, pageOf, refuse } from '../call'
import { forumById, forumRecord } from '../community/forums'
import { summaryOf } from '../members/people'
import { knownForums } from '../seed/known'

/**
 * The `type` of the call must equal the kind of the draft, so an id sent with the wrong type finds
 * nothing.
 */
const own = (call: Call) => {
  const { uid } = loggedIn(call)
  return call.site.drafts.filter(draft => draft.uid === uid && draft.kind === call.fields.type)
}

const one = (call: Call) => own(call).find(({ id }) => id === Number(call.fields.id))

const missing = refuse('草稿不存在或已删除')

export const draft: Paths = {
  'vyapi/user/getDraftList': call =>
    ok(
      pageOf(own(call), call.fields).map(({ id, kind, post: { image, content, ...post } }) => ({
        ...post,
        id,
        summary: kind === 'post' ? content.replace(/<[^>]+>/g, '') : content,
        image: image[0] ?? '',
      })),
    ),
  'vyapi/com/user_draft_detail': call => {
    const found = one(call)
    if (!found) return missing
    const { id, kind, post } = found
    // The `image` of a questionnaire is a single address, not a list.
    return ok({ ...post, id, image: kind === 'question' ? (post.image[0] ?? '') : post.image })
  },
  'vyapi/com/threadInfoDraft': call => {
    const member = loggedIn(call)
    // Does not use `one`, because this call sends the id as `thread_id` and accepts a draft of any
    // kind.
    const found = call.site.drafts.find(
      ({ id, uid }) => id === Number(call.fields.thread_id) && uid === member.uid,
    )
    if (!found) return missing
    const { title, content, create_time } = found.post
    // A draft saved without a forum is shown under the hiking forum.
    const forum = forumById(call, found.post.fid ?? knownForums.hiking)
    return ok({
      title,
      content,
      time: create_time,
      user: summaryOf(call, member),
      forum: forum && forumRecord(call, forum),
    })
  },
  'vyapi/com/user_draft_del': call => {
    const found = one(call)
    if (!found) return missing
    // Removes from the site's own array, since `own` returns a filtered copy.
    call.site.drafts.splice(call.site.drafts.indexOf(found), 1)
    return ok('删除成功')
  },
}
