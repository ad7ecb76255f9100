import { getEvent } from '@/api/activities'
import { threadReplyByPost } from '@/api/comments'
import { doSupport, threadInfo } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import { isOld } from '@/api/asked'
import { type Id, infoOf, partOf } from '@/api/reply'
import { type Kind, type Kinds, noteMark } from '@/store/records'
import { tryChange } from './tryChange'

type Liked = Exclude<Kind, 'topic' | 'forum'>

const models = { post: 'thread', activity: 'event', comment: 'reply', 'activity comment': 'event' } as const

/** Posts are liked by the id of their text. */
const rowOf = <K extends Liked>(kind: K, record: Kinds[K]) =>
  kind === 'post' && 'post_id' in record ? record.post_id : record.id

/** Asks whether it is liked. There is no call for a single comment on an activity. */
function look(kind: Exclude<Liked, 'activity comment'>, id: Id) {
  const isLiked = (record = {}) => isMarked(record, 'support')
  if (kind === 'post') return partOf(threadInfo({ thread_id: id }), isLiked)
  if (kind === 'activity') return partOf(getEvent({ id }), isLiked)
  return partOf(threadReplyByPost({ post_id: id }), ({ list }) => isLiked(list?.[0]))
}

/** Likes a post, an activity or a comment, or takes the like back; `undone` is what the member hears then. */
export function tryLike<K extends Liked>(kind: K, record: Kinds[K], undone = '已取消点赞') {
  return tryChange(`liked ${kind} ${record.id}`, {
    isOn: () => isMarked(record, 'support'),
    show: on => noteMark(kind, record, 'support', on),
    call: (_, open) => open(doSupport)({ model: models[kind], row: rowOf(kind, record) }),
    words: (reply, on) => (on ? infoOf(reply).replace('操作成功', '点赞成功') : undone),
    isOld: () => isOld(record),
    look: kind === 'activity comment' ? undefined : () => look(kind, record.id),
  })
}
