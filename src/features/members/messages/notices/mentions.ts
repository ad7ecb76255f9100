import { atMeList, type MentionNotice } from '@/api/notices'
import { isOk, type Reply } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { date, daysAgo } from '@/kit/format'
import { sharedRecord } from '@/store/records'

/** The time of a post in words, as in "昨天 9:05"; `time` in seconds. */
export function mentionTime(time: number, now = siteNow()) {
  const moment = time * 1000
  const hour = Number(date('G', moment))
  const days = daysAgo(moment, now)
  if (days === 0) return `${hour < 12 ? '上午' : '下午'}${hour % 12 || 12}${date(':i', moment)}`
  const word = { 1: '昨天', 2: '前天' }[days]
  return word ? `${word} ${date('G:i', moment)}` : date('Y年n月j日', moment)
}

/** Puts the time into the post in these words, for its card. */
function withTime(notice: MentionNotice): MentionNotice {
  const { thread } = notice
  if (!thread) return notice
  const { create_time } = thread
  const time = Number(create_time)
  return {
    ...notice,
    thread: sharedRecord('post', {
      ...thread,
      send_time: time ? mentionTime(time) : create_time?.toString(),
    }),
  }
}

export async function loadMentions(page: number): Promise<Reply<MentionNotice[]>> {
  const reply = await atMeList({ page, row: 10 })
  return isOk(reply) ? { ...reply, data: reply.data.notice.map(withTime) } : reply
}

/** Whether the member was named in a comment, not in the post itself. */
export const isInComment = ({ post }: MentionNotice) => !!post && Object.keys(post).length > 0
