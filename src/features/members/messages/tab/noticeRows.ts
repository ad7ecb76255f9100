import type { NoticeCounter } from '@/api/records'
import type { Address } from '@/kit/route'

interface NoticeRow {
  /** Whether it tells what other members have done, or something that the site has to say. */
  from: 'members' | 'site'
  /** The site's own notices have a name that it chooses. */
  title?: string
  url: Address
  icon: string
  colour: string
  /** Stands there when nothing has come. */
  none: string
}

/** The rows of the messages tab: one for each kind of notice, in this order. */
const rows: Record<NoticeCounter, NoticeRow> = {
  at_message: {
    from: 'members',
    title: '@我的',
    url: '/user/message/at-my',
    icon: 'fluent--mention-24-filled',
    colour: '#ff9f43',
    none: '暂无新消息',
  },
  reply_count: {
    from: 'members',
    title: '评论',
    url: '/user/message/comments',
    icon: 'fluent--chat-24-filled',
    colour: '#4c8dff',
    none: '暂无新消息',
  },
  support_count: {
    from: 'members',
    title: '赞',
    url: '/user/message/like-page',
    icon: 'fluent--thumb-like-24-filled',
    colour: '#ff6b6b',
    none: '暂无新的赞',
  },
  follow_count: {
    from: 'members',
    title: '新增关注',
    url: '/user/message/new-follow',
    icon: 'fluent--person-add-24-filled',
    colour: '#2cc3a5',
    none: '暂无新的关注',
  },
  im_count: {
    from: 'members',
    title: '私信',
    url: '/packageA/im/index',
    icon: 'fluent--mail-24-filled',
    colour: '#7d7aff',
    none: '暂无新私信',
  },
  message_new: {
    from: 'site',
    title: '推送消息',
    url: '/user/message/push-message',
    icon: 'fluent--send-24-filled',
    colour: '#4c8dff',
    none: '暂无消息',
  },
  message: {
    from: 'site',
    title: '系统通知',
    url: '/user/message/sys-news',
    icon: 'fluent--alert-24-filled',
    colour: '#ff9f43',
    none: '暂无消息',
  },
  notice: {
    from: 'site',
    url: '/user/message/diy-message',
    icon: 'fluent--megaphone-loud-24-filled',
    colour: '#ff6b6b',
    none: '暂无消息',
  },
  message_new_send: {
    from: 'site',
    title: '新动态',
    url: '/user/message/new-dynamic',
    icon: 'fluent--news-24-filled',
    colour: '#2cc3a5',
    none: '暂无消息',
  },
}
export const noticeRows = Object.entries(rows).map(([counter, row]) => ({
  ...row,
  counter: counter as NoticeCounter,
}))
