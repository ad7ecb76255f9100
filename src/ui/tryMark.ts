import { getEvent } from '@/api/activities'
import { isOld } from '@/api/asked'
import { doSupport, threadInfo } from '@/api/posts'
import { isMarked, type Mark } from '@/api/recordRules'
import { fieldOf, type Id, infoOf, isOk, isRefusal, okReply, type Reply } from '@/api/reply'
import { topicDetail } from '@/api/topics'
import { drop, type Kind, type Kinds, noteMark } from '@/store/records'
import { type Change, tryChange } from './tryChange'

/** Whether a post is only for others, such as its forum's members. Its card can be liked all the same. */
const isForOthers = (reply: Reply) => infoOf(reply) === '没有访问权限' || fieldOf(reply, 'fid') !== undefined

/** Whether a post that was asked for is no longer there. */
export const isGone = (reply: Reply) => isRefusal(reply) && !isForOthers(reply)

async function askForPost(thread_id: Id) {
  const reply = await threadInfo({ thread_id })
  if (isGone(reply)) drop('post', thread_id)
  return reply
}

/** Asks for a record as it is now. */
const renewed: Partial<Record<Kind, (id: Id) => Promise<Reply<object>>>> = {
  post: askForPost,
  activity: id => getEvent({ id }),
  topic: id => topicDetail({ id }),
}

/** Sets a member's mark on a record, such as a like, or takes it back. Lists may not tell whether there is one. */
export function tryMark<K extends Kind>(
  mark: Mark,
  kind: K,
  record: Kinds[K],
  change: Pick<Change, 'call' | 'words'> & Partial<Pick<Change, 'look'>>,
) {
  const ask = renewed[kind]
  return tryChange(`${mark} ${kind} ${record.id}`, {
    isOn: () => isMarked(record, mark),
    show: on => noteMark(kind, record, mark, on),
    isOld: () => Reflect.get(record, `is_${mark}`) === undefined || isOld(record),
    async look(wanted) {
      const reply = await ask?.(record.id)
      if (!reply || (!isOk(reply) && isForOthers(reply))) return okReply(!wanted)
      return isOk(reply) ? okReply(isMarked(reply.data, mark)) : reply
    },
    ...change,
  })
}

const models = { post: 'thread', activity: 'event', comment: 'reply', 'activity comment': 'event' } as const
type Liked = keyof typeof models

/** Posts are liked by the id of their text. */
const rowOf = <K extends Liked>(kind: K, record: Kinds[K]) =>
  kind === 'post' && 'post_id' in record ? record.post_id : record.id

/** Likes a post, an activity or a comment, or takes the like back; `undone` is what the member hears then. */
export const tryLike = <K extends Liked>(
  kind: K,
  record: Kinds[K],
  { undone = '已取消点赞', ...change }: Partial<Pick<Change, 'look'>> & { undone?: string } = {},
) =>
  tryMark('support', kind, record, {
    call: (_, open) => open(doSupport)({ model: models[kind], row: rowOf(kind, record) }),
    words: (reply, on) => (on ? infoOf(reply).replace('操作成功', '点赞成功') : undone),
    ...change,
  })
