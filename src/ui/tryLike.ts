import type { doSupport } from '@/api/posts'
import { isMarked, type Marked, setMark } from '@/api/recordRules'
import { infoOf } from '@/api/reply'
import { noteLike } from './lateLikes'
import { tryChange } from './tryChange'

interface Options {
  /** Notes it wherever the record is shown. */
  show?: (liked: boolean) => void
  /** Tells of a like that was taken back. */
  undone?: string
}

/** Likes a post, an activity or a comment, or takes the like back, and tells the member which. `name` is its own. */
export const tryLike = (
  name: string,
  record: Marked,
  call: () => ReturnType<typeof doSupport>,
  { show = liked => setMark(record, 'support', liked), undone = '已取消点赞' }: Options = {},
) =>
  tryChange(name, {
    isOn: () => isMarked(record, 'support'),
    show(liked) {
      show(liked)
      noteLike(name, liked)
    },
    call,
    words: (reply, liked) => (liked ? infoOf(reply).replace('操作成功', '点赞成功') : undone),
  })
