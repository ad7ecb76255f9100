import { collect, delCollect } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { infoOf } from '@/api/reply'
import { noteMark } from '@/store/records'
import { tryChange } from '@/ui/tryChange'

/** Puts a post among the member's collection or takes it out. */
export const collectPost = (post: PostRecord) =>
  tryChange(`collected post ${post.id}`, {
    isOn: () => isMarked(post, 'collect'),
    show: on => noteMark('post', post, 'collect', on),
    call: (on, open) => open(on ? collect : delCollect)({ tid: post.id }),
    words: (reply, on) => (on ? infoOf(reply) : '已取消收藏'),
  })
