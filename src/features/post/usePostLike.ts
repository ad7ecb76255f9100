import { toast } from '@/kit/dialogs'
import { inject } from 'vue'
import { doSupport } from '@/api/common'
import type { PostRecord } from '@/api/records'
import { type Id, infoOf } from '@/api/reply'
import { useStore } from '@/store/root'
import { tryChange } from '@/ui/tryChange'
import { homeFeed } from './homeFeed'
import { noteLike } from './lateLikes'
import { toggleMark } from './shownPosts'

const underWay = new Set<Id>()

function flip(post: PostRecord) {
  toggleMark(post, 'support')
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
    if (post.is_support) toast(info.replace('操作成功', '点赞成功'))
    else toast(undone || info.replace('操作成功', '取消点赞'))
  }

  return { like }
}
