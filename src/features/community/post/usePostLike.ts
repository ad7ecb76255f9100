import { inject } from 'vue'
import type { PostRecord } from '@/api/records'
import { tryLike } from '@/ui/tryMark'
import { listWords } from './listWords'

/** Likes a post or takes the like back. `undone` tells of a like that was taken back. */
export const usePostLike =
  (undone = inject(listWords, {}).unliked ?? '取消点赞') =>
  (post: PostRecord) =>
    tryLike('post', post, { undone })
