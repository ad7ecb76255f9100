import { commentSectionOpenClose } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { infoOf, isOk } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { alone } from '@/ui/singly'
import { withSpinner } from '@/ui/withSpinner'
import type { CommentSwitch } from './manageMenu'

/** Opens or closes the comments of a post, and then the sheet from which that was wished. */
export const switchComments = (post: PostRecord, { field, value }: CommentSwitch, close: () => void) =>
  alone(`${field} ${post.id}`, async () => {
    const call = commentSectionOpenClose({ tid: post.id, field, value: value ? '1' : '0' })
    const reply = await withSpinner(call)
    if (!isOk(reply)) return toast(infoOf(reply) || '操作失败，请重试')
    toast(infoOf(reply))
    Object.assign(post, { [field]: value })
    close()
  })
