import type { CommentRecord } from '@/api/records'
import { singly } from '@/ui/singly'
import { tryLike } from '@/ui/tryLike'
import type { CommentSource } from './commentSource'

/** Likes a comment or takes the like back, one at a time. */
export const useCommentLike = (source: Pick<CommentSource, 'name' | 'like'>) =>
  singly((comment: CommentRecord) =>
    tryLike(comment, source.like(comment.id), { key: `${source.name}/${comment.id}` }),
  )
