import { userComSitePower } from '@/api/members'
import type { PostRecord } from '@/api/records'
import { isOk, isOn } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'

/** For how long members may delete what they wrote. Whether that is limited depends on the kind of post. */

type Kind = 'thread' | 'comment'
type Post = Pick<PostRecord, 'type' | 'is_weibo'>

/** 3 videos, 2 short posts, 1 all others. */
export function delWindowScopeType(post?: Post) {
  if (post?.type === 6) return 3
  return post?.type === 1 && isOn(post.is_weibo) ? 2 : 1
}

/** The answer is one flag, or one for each kind of post. */
const flagOf = (answer: unknown, kind: number): unknown =>
  answer && typeof answer === 'object'
    ? Object.entries(answer).find(([key]) => Number(key) === kind)?.[1]
    : answer

/** Called when a menu opens that may offer to delete something. */
export async function loadDelWindowScope(kind = 1) {
  const reply = await userComSitePower({ t_type: kind })
  if (!isOk(reply)) return
  const { del_thread_window, del_comment_window } = reply.data.delete_window_info ?? {}
  useStore().setDelWindowScope({
    tType: kind,
    thread: flagOf(del_thread_window, kind),
    comment: flagOf(del_comment_window, kind),
  })
}

interface Dated {
  create_new_time?: unknown
  create_time?: unknown
  send_time?: unknown
}

/** When something was written, in seconds since the epoch. Only one of the fields has this, others a text to show. */
const secondsOf = ({ create_new_time, create_time, send_time }: Dated) =>
  [create_new_time, create_time, send_time].map(Number).find(time => time > 100_000_000)

/** Whether authors may no longer delete what they wrote. `post`: the one that a comment belongs to. */
export function isDelWindowExpired(kind: Kind, written: Dated, post: Post) {
  const { del_thread_window, del_comment_window } = useInit().config
  const hours = parseInt(String(kind === 'thread' ? del_thread_window : del_comment_window))
  const scope = useStore().delWindowScope[delWindowScopeType(post)]
  const time = secondsOf(written)
  if (!(hours > 0) || !time || scope?.[kind] === false) return false
  return siteNow() / 1000 - time >= hours * 3600
}
