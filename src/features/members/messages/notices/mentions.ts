import { atMeList, type MentionNotice } from '@/api/notices'
import { isOk, type Reply } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { daysAgo } from '@/kit/format'
import { sharedRecord } from '@/store/records'

/** The time of a post in words, as in "昨天 9:05"; `time` in seconds. */
export function mentionTime(time: number, now = new Date(siteNow())) {
  const date = new Date(time * 1000)
  const minutes = String(date.getMinutes()).padStart(2, '0')
  const days = daysAgo(date.getTime(), now.getTime())
  if (days === 0) return `${date.getHours() < 12 ? '上午' : '下午'}${date.getHours() % 12 || 12}:${minutes}`
  const word = { 1: '昨天', 2: '前天' }[days]
  if (word) return `${word} ${date.getHours()}:${minutes}`
  return `${date.getFullYear()}年${date.getMonth() + 1}月${date.getDate()}日`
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
  return isOk(reply) ? { ...reply, data: reply.data.notice.map(withTime) } : { ...reply, data: undefined }
}

/** Whether the member was named in a comment, not in the post itself. */
export const isInComment = ({ post }: MentionNotice) => !!post && Object.keys(post).length > 0
