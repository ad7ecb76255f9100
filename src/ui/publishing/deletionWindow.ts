import { reactive } from 'vue'
import { userComSitePower } from '@/api/members'
import { isFilm, isShortPost } from '@/api/recordRules'
import type { PostRecord, SitePower } from '@/api/records'
import { isOk } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { useInit } from '@/store/init'

/** For how long members may delete what they wrote. Whether that is limited depends on the kind of post. */

type Kind = 'thread' | 'comment'
type Post = Pick<PostRecord, 'type' | 'is_weibo'>

/** 3 videos, 2 short posts, 1 all others. */
export function delWindowScopeType(post?: Post) {
  if (post && isFilm(post)) return 3
  return post && isShortPost(post) ? 2 : 1
}

/** The answer is one flag, or one for each kind of post. */
const flagOf = (answer: unknown, kind: number): unknown =>
  answer && typeof answer === 'object'
    ? Object.entries(answer).find(([key]) => Number(key) === kind)?.[1]
    : answer

/** What the site has said of each kind of post. */
const told = reactive<Partial<Record<number, SitePower['delete_window_info']>>>({})

/** Called when a menu opens that may offer to delete something. */
export async function loadDelWindowScope(kind = 1) {
  const reply = await userComSitePower({ t_type: kind })
  if (isOk(reply)) told[kind] = reply.data.delete_window_info ?? {}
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
  const name = `del_${kind}_window` as const
  const hours = parseInt(String(useInit().config[name]))
  const type = delWindowScopeType(post)
  const answer = told[type]
  const isLimited = !answer || flagOf(answer[name], type) === false
  const time = secondsOf(written)
  return hours > 0 && !!time && isLimited && siteNow() / 1000 - time >= hours * 3600
}
