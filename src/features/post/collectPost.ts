import { msg } from '@/api/api'
import { collect, delCollect } from '@/api/common'
import type { PostRecord } from '@/api/records'
import { infoOf } from '@/api/reply'
import { tryChange } from '@/ui/tryChange'
import { recordsOf } from './shownPosts'

/** Some records of the post may have come since the last time, and know already. */
function flip(post: PostRecord) {
  const collected = !Number(post.is_collect ?? 0)
  for (const record of recordsOf(post)) {
    if (!Number(record.is_collect ?? 0) !== collected) continue
    record.is_collect = collected ? 1 : 0
    record.collect_count = Number(record.collect_count ?? 0) + (collected ? 1 : -1)
  }
}

/** Puts a post among the member's collection or takes it out, in every open list at once. */
export async function collectPost(post: PostRecord) {
  const call = Number(post.is_collect ?? 0) ? delCollect : collect
  const reply = await tryChange(() => flip(post), call({ tid: post.id }))
  if (reply) msg(infoOf(reply) || '已取消收藏')
}
