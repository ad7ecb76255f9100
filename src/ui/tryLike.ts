import { getEvent } from '@/api/activities'
import { threadReplyByPost } from '@/api/comments'
import { doSupport, threadInfo } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import { type Id, infoOf, isOk, okReply } from '@/api/reply'
import { isOld, type Kind, type Kinds, noteMark } from '@/store/records'
import { tryChange } from './tryChange'

type Liked = Exclude<Kind, 'topic' | 'forum'>

const models = { post: 'thread', activity: 'event', comment: 'reply', 'activity comment': 'event' } as const

/** Posts are liked by the id of their text. */
const rowOf = <K extends Liked>(kind: K, record: Kinds[K]) =>
  kind === 'post' && 'post_id' in record ? record.post_id : record.id

/** Asks for the record as it is now. There is no call for a single comment on an activity. */
async function renewed(kind: Liked, id: Id) {
  if (kind === 'post') return threadInfo({ thread_id: id })
  if (kind === 'activity') return getEvent({ id })
  const reply = await threadReplyByPost({ post_id: id })
  return isOk(reply) ? okReply(reply.data.list?.[0] ?? {}) : reply
}

/** Likes a post, an activity or a comment, or takes the like back; `undone` is what the member hears then. */
export function tryLike<K extends Liked>(kind: K, record: Kinds[K], undone = '已取消点赞') {
  return tryChange(`liked ${kind} ${record.id}`, {
    isOn: () => isMarked(record, 'support'),
    show: on => noteMark(kind, record, 'support', on),
    call: (_, open) => open(doSupport)({ model: models[kind], row: rowOf(kind, record) }),
    words: (reply, on) => (on ? infoOf(reply).replace('操作成功', '点赞成功') : undone),
    isOld: () => isOld(record),
    look:
      kind === 'activity comment'
        ? undefined
        : async () => {
            const reply = await renewed(kind, record.id)
            return isOk(reply) ? isMarked(reply.data, 'support') : undefined
          },
  })
}
