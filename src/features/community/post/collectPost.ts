import { collect, delCollect } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { infoOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { tryChange } from '@/ui/tryChange'
import { showMark } from './shownPosts'

/** Puts a post among the member's collection or takes it out, in every open list at once. True when it went well. */
export async function collectPost(post: PostRecord) {
  let collected = isMarked(post, 'collect')
  const call = collected ? delCollect : collect
  const flip = () => showMark(post, 'collect', (collected = !collected))
  const reply = await tryChange(flip, call({ tid: post.id }))
  if (reply) toast(collected ? infoOf(reply) : '已取消收藏')
  return !!reply
}
