import type { CommentRecord } from '@/api/records'
import { infoOf, isOk } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { singly } from '@/ui/singly'
import type { CommentSource } from './commentSource'

function flip(comment: CommentRecord) {
  const liked = !Number(comment.is_support ?? 0)
  comment.is_support = liked ? 1 : 0
  comment.support_count = Number(comment.support_count) + (liked ? 1 : -1)
}

/** Likes a comment or takes the like back, one at a time. */
export const useCommentLike = (source: CommentSource) =>
  singly(async (comment: CommentRecord) => {
    flip(comment)
    const reply = await source.like(comment.id).catch(() => undefined)
    if (reply && isOk(reply)) return toast(Number(reply.data.support_count) ? infoOf(reply) : '已取消点赞')
    flip(comment)
    if (!reply) toast('网络繁忙')
  })
