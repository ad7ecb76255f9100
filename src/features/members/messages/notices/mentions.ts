import { atMeList, type MentionNotice } from '@/api/notices'
import { partOf } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { timeInWords } from '@/kit/format'
import { sharedRecord } from '@/store/records'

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
      send_time: time ? timeInWords(time * 1000, siteNow()) : create_time?.toString(),
    }),
  }
}

export const loadMentions = (page: number) => partOf(atMeList({ page, row: 10 }), ({ notice }) => notice)

/** Whether the member was named in a comment, not in the post itself. */
export const isInComment = ({ post }: MentionNotice) => !!post && Object.keys(post).length > 0
