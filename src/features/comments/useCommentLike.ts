import { isMarked, setMark } from '@/api/recordRules'
import type { CommentRecord } from '@/api/records'
import { infoOf, isOk } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { singly } from '@/ui/singly'
import type { CommentSource } from './commentSource'

/** Likes a comment or takes the like back, one at a time. */
export const useCommentLike = (source: Pick<CommentSource, 'like'>) =>
  singly(async (comment: CommentRecord) => {
    const liked = !isMarked(comment, 'support')
    setMark(comment, 'support', liked)
    const reply = await source.like(comment.id).catch(() => undefined)
    const isDone = !!reply && isOk(reply)
    // A list that was asked for before the tap may have come since, and have changed the comment back.
    setMark(comment, 'support', isDone ? liked : !liked)
    if (isDone) toast(Number(reply.data.support_count) ? infoOf(reply) : '已取消点赞')
    else if (!reply) toast('网络繁忙')
  })
