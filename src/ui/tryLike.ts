import { doSupport } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import { infoOf } from '@/api/reply'
import { type Kind, type Kinds, noteMark } from '@/store/records'
import { tryChange } from './tryChange'

type Liked = Exclude<Kind, 'topic' | 'forum'>

const models = { post: 'thread', activity: 'event', comment: 'reply', 'activity comment': 'event' } as const

/** Posts are liked by the id of their text. */
const rowOf = <K extends Liked>(kind: K, record: Kinds[K]) =>
  kind === 'post' && 'post_id' in record ? record.post_id : record.id

/** Likes a post, an activity or a comment, or takes the like back; `undone` is what the member hears then. */
export const tryLike = <K extends Liked>(kind: K, record: Kinds[K], undone = '已取消点赞') =>
  tryChange(`liked ${kind} ${record.id}`, {
    isOn: () => isMarked(record, 'support'),
    show: on => noteMark(kind, record, 'support', on),
    call: (_, open) => open(doSupport)({ model: models[kind], row: rowOf(kind, record) }),
    words: (reply, on) => (on ? infoOf(reply).replace('操作成功', '点赞成功') : undone),
  })
