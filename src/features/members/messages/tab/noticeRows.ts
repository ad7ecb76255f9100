import type { NoticeKind } from '@/api/notices'
import type { Address } from '@/kit/route'

interface NoticeRow {
  /** Whether it is something that the site has to say, and not what other members have done. */
  isFromSite?: boolean
  /** The site's own notices have a name that it chooses. */
  title?: string
  url: Address
  icon: string
  colour: string
  /** Stands there when nothing has come, in place of the usual words. */
  none?: string
}

/** The rows of the messages tab: one for each kind of notice, in this order. */
const rows: Record<NoticeKind, NoticeRow> = {
  at_message: {
    title: '@我的',
    url: '/user/message/at-my',
    icon: 'fluent--mention-24-filled',
    colour: '#ff9f43',
    none: '暂无新消息',
  },
  reply_count: {
    title: '评论',
    url: '/user/message/comments',
    icon: 'fluent--chat-24-filled',
    colour: '#4c8dff',
    none: '暂无新消息',
  },
  support_count: {
    title: '赞',
    url: '/user/message/like-page',
    icon: 'fluent--thumb-like-24-filled',
    colour: '#ff6b6b',
    none: '暂无新的赞',
  },
  follow_count: {
    title: '新增关注',
    url: '/user/message/new-follow',
    icon: 'fluent--person-add-24-filled',
    colour: '#2cc3a5',
    none: '暂无新的关注',
  },
  im_count: {
    title: '私信',
    url: '/packageA/im/index',
    icon: 'fluent--mail-24-filled',
    colour: '#7d7aff',
    none: '暂无新私信',
  },
  message_new: {
    isFromSite: true,
    title: '推送消息',
    url: '/user/message/push-message',
    icon: 'fluent--send-24-filled',
    colour: '#4c8dff',
  },
  message: {
    isFromSite: true,
    title: '系统通知',
    url: '/user/message/sys-news',
    icon: 'fluent--alert-24-filled',
    colour: '#ff9f43',
  },
  notice: {
    isFromSite: true,
    url: '/user/message/diy-message',
    icon: 'fluent--megaphone-loud-24-filled',
    colour: '#ff6b6b',
  },
  message_new_send: {
    isFromSite: true,
    title: '新动态',
    url: '/user/message/new-dynamic',
    icon: 'fluent--news-24-filled',
    colour: '#2cc3a5',
  },
}
export const noticeRows = Object.entries(rows).map(([kind, row]) => ({
  ...row,
  kind: kind as NoticeKind,
}))
