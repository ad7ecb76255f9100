/*
 * Gives the address of a post's attachment for preview, once login, post, file and access have
 * been checked.
 */
import { type Paths, loggedIn, ok, refuse } from '../call'
import { checkAccess, lockedParts, postById } from '../community/posts'

/** What comes from services outside the community: the preview of attachments. */
export const outside: Paths = {
  'commonapi/ali_file/viewFile': call => {
    loggedIn(call)
    const post = postById(call, call.fields.thread_id)
    const file = post?.more?.file?.find(({ id }) => id === Number(call.fields.id))
    if (!post || !file) return refuse('附件不存在')
    checkAccess(call, post)
    if (call.site.configuration.picture_store_place === 'oss')
      return ok({ status: 0, info: '该格式暂不支持预览' })
    // Access to the post isn't enough: the address is held back while the file part is still
    // locked.
    return lockedParts(call, post).includes('file') ? refuse('付费后可预览') : ok(file.url)
  },
}
