import type { doSupport } from '@/api/posts'
import { isMarked, setMark } from '@/api/recordRules'
import { type Id, infoOf } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { noteLike } from './lateLikes'
import { tryChange } from './tryChange'

interface Options {
  /** Lists that know it by this key, and come late, show the like too. */
  key?: Id
  /** Notes it wherever the record is shown. */
  show?: (liked: boolean) => void
  /** Tells of a like that was taken back. */
  undone?: string
}

/** Likes a post, an activity or a comment, or takes the like back, and tells the member which. */
export async function tryLike(
  record: Parameters<typeof setMark>[0],
  call: ReturnType<typeof doSupport>,
  { key, show = liked => setMark(record, 'support', liked), undone = '已取消点赞' }: Options = {},
) {
  const liked = !isMarked(record, 'support')
  const change = (now: boolean) => {
    show(now)
    if (key !== undefined) noteLike(key, now)
  }
  const reply = await tryChange(change, liked, call)
  if (!reply) return
  // A list that was asked for before the tap may have come since, and have changed it back.
  change(liked)
  toast(liked ? infoOf(reply).replace('操作成功', '点赞成功') : undone)
}
