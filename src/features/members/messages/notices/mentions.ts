import { atMeList, type MentionNotice } from '@/api/notices'
import { partOf } from '@/api/reply'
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

/** Gives a notice the post that all pages share, with the time in these words for its card. */
export function withPost(notice: MentionNotice): MentionNotice {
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

export const loadMentions = (page: number) => partOf(atMeList({ page, row: 10 }), ({ notice }) => notice)

/** Whether the member was named in a comment, not in the post itself. */
export const isInComment = ({ post }: MentionNotice) => !!post && Object.keys(post).length > 0
