import { inject } from 'vue'
import { msg } from '@/api/api'
import { doSupport } from '@/api/common'
import type { PostRecord } from '@/api/records'
import { type Id, infoOf } from '@/api/reply'
import { useStore } from '@/store/root'
import { tryChange } from '@/ui/tryChange'
import { homeFeed } from './homeFeed'
import { noteLike } from './lateLikes'
import { recordsOf } from './shownPosts'

const underWay = new Set<Id>()

/** Some records of the post may have come since the last time, and know already. */
function flip(post: PostRecord) {
  const liked = !Number(post.is_support ?? 0)
  for (const record of recordsOf(post)) {
    if (!Number(record.is_support ?? 0) !== liked) continue
    record.is_support = liked ? 1 : 0
    record.support_count = Number(record.support_count) + (liked ? 1 : -1)
  }
  noteLike(post)
}

/** Likes a post or takes the like back, in every open list at once. `undone` tells of a like that was taken back. */
export function usePostLike(undone = inject(homeFeed, false) && '已取消点赞') {
  const store = useStore()

  async function like(post: PostRecord) {
    const { post_id } = post
    if (underWay.has(post_id) || !(await store.checkLogin())) return
    underWay.add(post_id)
    const reply = await tryChange(() => flip(post), doSupport('thread', post_id))
    underWay.delete(post_id)
    if (!reply) return
    const info = infoOf(reply)
    if (post.is_support) msg(info.replace('操作成功', '点赞成功'))
    else msg(undone || info.replace('操作成功', '取消点赞'))
  }

  return { like }
}
