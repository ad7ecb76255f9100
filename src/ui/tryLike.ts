import { doSupport } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import { infoOf } from '@/api/reply'
import { type Kind, type Kinds, noteMark } from '@/store/records'
import { tryChange } from './tryChange'

type Liked = Exclude<Kind, 'topic' | 'forum'>

const calls: { [K in Liked]: (record: Kinds[K]) => ReturnType<typeof doSupport> } = {
  post: ({ post_id }) => doSupport('thread', post_id),
  activity: ({ id }) => doSupport('event', id),
  comment: ({ id }) => doSupport('reply', id),
  'activity comment': ({ id }) => doSupport('event', id),
}

/** Likes a post, an activity or a comment, or takes the like back; `undone` is what the member hears then. */
export const tryLike = <K extends Liked>(kind: K, record: Kinds[K], undone = '已取消点赞') =>
  tryChange(`liked ${kind} ${record.id}`, {
    isOn: () => isMarked(record, 'support'),
    show: on => noteMark(kind, record, 'support', on),
    call: () => calls[kind](record),
    words: (reply, on) => (on ? infoOf(reply).replace('操作成功', '点赞成功') : undone),
  })
