import type { LatestFields, MessageIndexRecord, NoticeCounter } from '@/api/records'

/** For each kind of notice the field that tells what came last. */
export const latestFields: LatestFields = {
  at_message: 'at_message',
  reply_count: 'reply',
  support_count: 'support',
  follow_count: 'follow',
  im_count: 'im_message',
  message_new: 'message_new',
  message: 'message',
  notice: 'notice',
  message_new_send: 'message_new_send',
}
export const noticeCounters = Object.keys(latestFields) as NoticeCounter[]

export function unreadOf(told: Partial<MessageIndexRecord>, counter: NoticeCounter) {
  const count = told[counter]
  return parseInt(String(typeof count === 'object' && 'is_read' in count ? count.is_read : count)) || 0
}

/** The text and time of the notice of this kind that came last. */
export function latestOf(told: Partial<MessageIndexRecord>, counter: NoticeCounter) {
  const latest = told[latestFields[counter]]
  if (typeof latest !== 'object') return { text: latest }
  return { text: latest.content || latest.title, time: latest.send_time || latest.create_time }
}
