import type { CommentRecord } from '@/api/records'
import { tryLike } from '@/ui/tryLike'
import type { CommentSource } from './commentSource'

/** Likes a comment or takes the like back. */
export const useCommentLike =
  ({ kind, like }: Pick<CommentSource, 'kind' | 'like'>) =>
  (comment: CommentRecord) =>
    tryLike(kind, comment, () => like(comment.id))
