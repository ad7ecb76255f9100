import { inject } from 'vue'
import { doSupport } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import { useStore } from '@/store/root'
import { tryLike } from '@/ui/tryLike'
import { listWords } from './listWords'
import { showMark } from './shownPosts'

const underWay = new Set<Id>()

/** Likes a post or takes the like back, in every open list at once. `undone` tells of a like that was taken back. */
export function usePostLike(undone = inject(listWords, {}).unliked ?? '取消点赞') {
  const store = useStore()

  async function like(post: PostRecord) {
    const { post_id } = post
    if (underWay.has(post_id) || !(await store.checkLogin())) return
    underWay.add(post_id)
    const show = (liked: boolean) => showMark(post, 'support', liked)
    await tryLike(post, doSupport('thread', post_id), { key: post_id, show, undone })
    underWay.delete(post_id)
  }

  return { like }
}
