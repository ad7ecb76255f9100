import { inject } from 'vue'
import { answered, msg } from '@/api/api'
import { doSupport } from '@/api/common'
import type { PostRecord } from '@/api/records'
import { type Id, infoOf } from '@/api/reply'
import { useStore } from '@/store/root'
import { homeFeed } from './homeFeed'
import { recordsOf } from './shownPosts'

const underWay = new Set<Id>()

function flip(post: PostRecord) {
  const liked = !Number(post.is_support ?? 0)
  post.is_support = liked ? 1 : 0
  post.support_count = Number(post.support_count) + (liked ? 1 : -1)
}

/** Likes a post or takes the like back, in every open list at once. */
export function usePostLike() {
  const store = useStore()
  const undone = inject(homeFeed, false) ? '已取消点赞' : '取消点赞'

  async function like(post: PostRecord) {
    const { post_id } = post
    if (underWay.has(post_id) || !(await store.checkLogin())) return
    underWay.add(post_id)
    const records = recordsOf(post)
    records.forEach(flip)
    const reply = await answered(doSupport('thread', post_id))
    underWay.delete(post_id)
    if (!reply || reply.msg === 'error') records.forEach(flip)
    if (reply) msg(infoOf(reply).replace('操作成功', post.is_support ? '点赞成功' : undone))
  }

  return { like }
}
