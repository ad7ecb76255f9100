import { collect, delCollect } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { infoOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { tryChange } from '@/ui/tryChange'
import { showMark } from './shownPosts'

/** Puts a post among the member's collection or takes it out, in every open list at once. True when it went well. */
export async function collectPost(post: PostRecord) {
  const collected = !isMarked(post, 'collect')
  const call = collected ? collect : delCollect
  const show = (on: boolean) => showMark(post, 'collect', on)
  const reply = await tryChange(show, collected, call({ tid: post.id }))
  if (reply) toast(collected ? infoOf(reply) : '已取消收藏')
  return !!reply
}
