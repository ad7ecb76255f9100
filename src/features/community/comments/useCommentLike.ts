import type { CommentRecord } from '@/api/records'
import { tryLike } from '@/ui/tryLike'
import type { CommentSource } from './commentSource'

/** Likes a comment or takes the like back. */
export const useCommentLike = (source: Pick<CommentSource, 'name' | 'like'>) => (comment: CommentRecord) =>
  tryLike(`${source.name}/${comment.id}`, comment, () => source.like(comment.id))
