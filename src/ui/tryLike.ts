import type { doSupport } from '@/api/posts'
import { isMarked } from '@/api/recordRules'
import { infoOf } from '@/api/reply'
import { type Kind, type Kinds, noteMark } from '@/store/records'
import { tryChange } from './tryChange'

/** Likes a post, an activity or a comment, or takes the like back; `undone` is what the member hears then. */
export const tryLike = <K extends Kind>(
  kind: K,
  record: Kinds[K],
  call: () => ReturnType<typeof doSupport>,
  undone = '已取消点赞',
) =>
  tryChange(`liked ${kind} ${record.id}`, {
    isOn: () => isMarked(record, 'support'),
    show: on => noteMark(kind, record, 'support', on),
    call,
    words: (reply, on) => (on ? infoOf(reply).replace('操作成功', '点赞成功') : undone),
  })
