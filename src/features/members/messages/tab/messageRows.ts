import type { MessageIndexRecord } from '@/api/records'

export interface MessageRow {
  title: string
  url: string
  icon: string
  colour: string
  text?: string
  /** Says that nothing has come. */
  none: string
  /** The text is what a member has typed. */
  typed?: boolean
  time?: string
  /** Where the counters tell how many are unread. */
  kind: keyof MessageIndexRecord
}

type Counters = Partial<MessageIndexRecord>

/** What others do with the member's posts and comments, and what they write to them. */
export const summaryRows = ({ at_message, reply, support, follow, im_message }: Counters): MessageRow[] => [
  {
    title: '@我的',
    url: '/user/message/at-my',
    icon: 'fluent--mention-24-filled',
    colour: '#ff9f43',
    text: at_message?.content,
    none: '暂无新消息',
    time: at_message?.send_time,
    kind: 'at_message',
  },
  {
    title: '评论',
    url: '/user/message/comments',
    icon: 'fluent--chat-24-filled',
    colour: '#4c8dff',
    text: reply?.content,
    none: '暂无新消息',
    time: reply?.send_time,
    kind: 'reply_count',
  },
  {
    title: '赞',
    url: '/user/message/like-page',
    icon: 'fluent--thumb-like-24-filled',
    colour: '#ff6b6b',
    text: support?.content,
    none: '暂无新的赞',
    time: support?.send_time,
    kind: 'support_count',
  },
  {
    title: '新增关注',
    url: '/user/message/new-follow',
    icon: 'fluent--person-add-24-filled',
    colour: '#2cc3a5',
    text: follow?.content,
    none: '暂无新的关注',
    time: follow?.send_time,
    kind: 'follow_count',
  },
  {
    title: '私信',
    url: '/packageA/im/index',
    icon: 'fluent--mail-24-filled',
    colour: '#7d7aff',
    text: im_message,
    none: '暂无新私信',
    typed: true,
    kind: 'im_count',
  },
]

/** What the site tells. Its own notices have a name that it chooses. */
export const noticeRows = (
  { message_new, message, notice, message_new_send }: Counters,
  noticeName = '',
): MessageRow[] => [
  {
    title: '推送消息',
    url: '/user/message/push-message',
    icon: 'fluent--send-24-filled',
    colour: '#4c8dff',
    text: message_new?.title,
    none: '暂无消息',
    time: message_new?.send_time,
    kind: 'message_new',
  },
  {
    title: '系统通知',
    url: '/user/message/sys-news',
    icon: 'fluent--alert-24-filled',
    colour: '#ff9f43',
    text: message?.content,
    none: '暂无消息',
    time: message?.send_time,
    kind: 'message',
  },
  {
    title: noticeName,
    url: '/user/message/diy-message',
    icon: 'fluent--megaphone-loud-24-filled',
    colour: '#ff6b6b',
    text: notice?.title,
    none: '暂无消息',
    time: notice?.create_time,
    kind: 'notice',
  },
  {
    title: '新动态',
    url: '/user/message/new-dynamic',
    icon: 'fluent--news-24-filled',
    colour: '#2cc3a5',
    text: message_new_send?.content,
    none: '暂无消息',
    time: message_new_send?.send_time,
    kind: 'message_new_send',
  },
]

/** `is_read` counts unread ones, whatever its name says. */
export function isUnread(counters: Counters, kind: MessageRow['kind']) {
  const told = counters[kind]
  return Number((typeof told === 'object' && 'is_read' in told ? told.is_read : told) ?? 0) > 0
}
