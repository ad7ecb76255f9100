import { collect, delCollect } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { infoOf } from '@/api/reply'
import { tryMark } from '@/ui/tryMark'

/** Puts a post among the member's collection or takes it out. */
export const collectPost = (post: PostRecord) =>
  tryMark('collect', 'post', post, {
    call: (on, open) => open(on ? collect : delCollect)({ tid: post.id }),
    words: (reply, on) => (on ? infoOf(reply) : '已取消收藏'),
  })
