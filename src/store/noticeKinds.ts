import type { LatestNotice, MessageIndexRecord, NoticeCounter } from '@/api/records'
import type { Address } from '@/kit/route'

interface NoticeKind {
  /** Whether it tells what other members have done, or something that the site has to say. */
  from: 'members' | 'site'
  /** The site's own notices have a name that it chooses. */
  title?: string
  url: Address
  icon: string
  colour: string
  /** The field that tells what came last. */
  latest: LatestNotice | Exclude<NoticeCounter, `${string}_count`>
  /** Stands there when nothing has come. */
  none: string
  /** Unread notices of this kind put a dot on the messages tab. */
  marksTab: boolean
}

/** The kinds of notice, in the order of their rows on the messages tab. A new one needs its page, and a row here. */
const kinds: Record<NoticeCounter, NoticeKind> = {
  at_message: {
    from: 'members',
    title: '@我的',
    url: '/user/message/at-my',
    icon: 'fluent--mention-24-filled',
    colour: '#ff9f43',
    latest: 'at_message',
    none: '暂无新消息',
    marksTab: false,
  },
  reply_count: {
    from: 'members',
    title: '评论',
    url: '/user/message/comments',
    icon: 'fluent--chat-24-filled',
    colour: '#4c8dff',
    latest: 'reply',
    none: '暂无新消息',
    marksTab: true,
  },
  support_count: {
    from: 'members',
    title: '赞',
    url: '/user/message/like-page',
    icon: 'fluent--thumb-like-24-filled',
    colour: '#ff6b6b',
    latest: 'support',
    none: '暂无新的赞',
    marksTab: true,
  },
  follow_count: {
    from: 'members',
    title: '新增关注',
    url: '/user/message/new-follow',
    icon: 'fluent--person-add-24-filled',
    colour: '#2cc3a5',
    latest: 'follow',
    none: '暂无新的关注',
    marksTab: true,
  },
  im_count: {
    from: 'members',
    title: '私信',
    url: '/packageA/im/index',
    icon: 'fluent--mail-24-filled',
    colour: '#7d7aff',
    latest: 'im_message',
    none: '暂无新私信',
    marksTab: true,
  },
  message_new: {
    from: 'site',
    title: '推送消息',
    url: '/user/message/push-message',
    icon: 'fluent--send-24-filled',
    colour: '#4c8dff',
    latest: 'message_new',
    none: '暂无消息',
    marksTab: true,
  },
  message: {
    from: 'site',
    title: '系统通知',
    url: '/user/message/sys-news',
    icon: 'fluent--alert-24-filled',
    colour: '#ff9f43',
    latest: 'message',
    none: '暂无消息',
    marksTab: true,
  },
  notice: {
    from: 'site',
    url: '/user/message/diy-message',
    icon: 'fluent--megaphone-loud-24-filled',
    colour: '#ff6b6b',
    latest: 'notice',
    none: '暂无消息',
    marksTab: true,
  },
  message_new_send: {
    from: 'site',
    title: '新动态',
    url: '/user/message/new-dynamic',
    icon: 'fluent--news-24-filled',
    colour: '#2cc3a5',
    latest: 'message_new_send',
    none: '暂无消息',
    marksTab: true,
  },
}
export const noticeKinds = Object.entries(kinds).map(([counter, kind]) => ({
  ...kind,
  counter: counter as NoticeCounter,
}))

export function unreadOf(told: Partial<MessageIndexRecord>, counter: NoticeCounter) {
  const count = told[counter]
  return parseInt(String(typeof count === 'object' && 'is_read' in count ? count.is_read : count)) || 0
}

/** The text and time of the notice that came last. */
export function latestOf(told: Partial<MessageIndexRecord>, field: NoticeKind['latest']) {
  const latest = told[field]
  if (typeof latest !== 'object') return { text: latest }
  return { text: latest.content || latest.title, time: latest.send_time || latest.create_time }
}
