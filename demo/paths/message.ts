import type { MessageIndexRecord } from '@/api/records'
import { type Paths, loggedIn, ok } from '../call'
import { summaryOf } from '../people'
import { timeAgo } from '../time'

export const message: Paths = {
  'vyapi/Commessage/message_index': call => {
    const { uid, level } = loggedIn(call)
    const { site } = call
    const helper = site.member(2)
    const read = site.haveReadAll.has(uid)
    const unread = (count: number) => (read ? 0 : count)
    if (level === 1 && helper)
      return ok({
        follow_count: 0,
        reply_count: 0,
        support_count: 0,
        im_count: 0,
        message_register: {
          user: summaryOf(call, helper),
          title: '欢迎加入澜汀社区，先去逛逛感兴趣的版块吧',
          send_time: timeAgo(1),
        },
      } satisfies MessageIndexRecord)
    return ok({
      follow_count: unread(1),
      reply_count: unread(3),
      support_count: unread(5),
      im_count: unread(2),
      im_message: '周六早上七点，老地方集合？',
      follow: { content: '关注了你', send_time: timeAgo(96) },
      reply: { content: '这条路线我上周刚走过，雨后有点滑，记得带登山杖', send_time: timeAgo(12) },
      support: { content: '赞了你的帖子', send_time: timeAgo(25) },
      at_message: { is_read: unread(1), content: '在评论里提到了你', send_time: timeAgo(180) },
      message: { is_read: unread(1), content: '你的帖子被推荐到首页，奖励 20 积分', send_time: timeAgo(300) },
      message_new: { is_read: 0, title: '你关注的人发布了新内容', send_time: timeAgo(420) },
      message_new_send: { is_read: 0, content: '社区第二届街拍征集开始了', send_time: timeAgo(1500) },
      notice: { is_read: 0, title: '关于规范交易帖的说明', create_time: timeAgo(4000) },
      message_register: [],
    } satisfies MessageIndexRecord)
  },
  'vyapi/Commessage/readAllMessage': call => {
    call.site.haveReadAll.add(loggedIn(call).uid)
    return ok({ info: '已全部标为已读' })
  },
  'vyapi/Commessage/popupList': call => {
    loggedIn(call)
    return ok([])
  },
}
