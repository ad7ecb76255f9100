/*
 * Serves the message centre: counters with previews, the lists behind them, answers to
 * invitations, and reports. What is unread isn't stored on the notices. It follows from one mark
 * of time for each member and kind in `noticesSeen`, which `page` and `readAllMessage` set and
 * `unread` compares with. Chats keep their own unread state, so they are counted and marked apart
 * from the notices. Reports end as notices to those in charge.
 */
import type { MessageIndexRecord, NoticeKind } from '@/api/notices'
import { type Call, type Paths, loggedIn, ok, pageOf } from '../call'
import { chatsOf, greeting, helper } from '../members/chats'
import { commentById } from '../community/comments'
import { administers } from '../community/forums'
import { postById } from '../community/posts'
import * as notices from '../members/notices'
import { joinedAt, summaryOf } from '../members/people'
import { isNew } from '../seed/members'
import type { Member, Post } from '../seed'
import { perSite } from '../site'
import { timeText } from '../time'

/** Notices from the last hours before the site's first day count as new, in ms. */
const newFor = 43_200_000

/** When members last looked at their notices of a kind: "uid kind". */
const noticesSeen = perSite(() => new Map<string, number>())

/**
 * Pairs a record with its time in ms. The time is for counting and previews; `page` strips it and
 * sends the record alone.
 */
interface Told<Record> {
  time: number
  record: Record
}

/** The notices that have come since the member last opened their list. */
function unread({ site }: Call, member: Member, kind: NoticeKind, list: Told<unknown>[]) {
  // Without a mark, counting starts at the later of two moments: `newFor` before the site's start,
  // or the member's joining. Somebody who joined after the site's start therefore sees nothing
  // older than their own arrival as new.
  const seen =
    noticesSeen(site).get(`${member.uid} ${kind}`) ?? Math.max(site.began - newFor, joinedAt(site, member))
  // A notice from the same millisecond as the mark still counts as unread.
  return list.filter(({ time }) => time >= seen).length
}

/** A page of a list; its first one marks all of them as read. */
function page<Record>(call: Call, kind: NoticeKind | undefined, list: Told<Record>[]) {
  const { uid } = loggedIn(call)
  // A missing page number counts as the first page. Later pages leave the mark alone, and so does
  // a list without a kind.
  if (kind && Number(call.fields.page ?? 1) === 1) noticesSeen(call.site).set(`${uid} ${kind}`, Date.now())
  return pageOf(list, call.fields, 20).map(({ record }) => record)
}

/**
 * The return type demands a key for every `NoticeKind`. `readAllMessage` relies on this when it
 * takes its kinds from the keys of the result.
 */
function counters(call: Call): MessageIndexRecord & Record<NoticeKind, unknown> {
  const member = loggedIn(call)
  const { uid } = member
  const { site } = call
  const partners = chatsOf(site).partnersOf(uid)
  // The preview shows the last message with the first partner, so the order of `partnersOf`
  // decides which chat appears. Without partners it stays undefined and the text is empty.
  const last = partners[0] && chatsOf(site).between(uid, partners[0]).at(-1)
  const count = (kind: NoticeKind, list: Told<unknown>[]) => unread(call, member, kind, list)
  // Uses the first entry, so the lists have to come newest first. An empty list gives undefined,
  // which adds no fields when it is spread below.
  const latest = (list: Told<unknown>[], content: string) =>
    list[0] && { content, send_time: timeText(list[0].time) }

  const received = notices.received(call, uid)
  const followers = notices.followers(call, uid)
  const mentions = notices.mentions(call, uid)
  const likes = notices.likes(call, uid)
  const system = notices.system(call, uid)
  const push = notices.push(call)
  const own = notices.site(call)
  const posts = notices.posts(call, uid)
  // The site's greeting comes first until the new member has read it.
  const host = isNew(member) && chatsOf(site).unread(uid, helper) ? site.member(helper) : undefined
  // While `host` is set, its messages are left out of `im_count`, since `message_register` shows
  // the greeting separately. With 1 unread from the helper and 2 from another member, the count is
  // 2.
  return {
    reply_count: count('reply_count', received),
    reply: latest(received, received[0]?.record.own_post_content?.content ?? ''),
    follow_count: count('follow_count', followers),
    follow: latest(followers, `${followers[0]?.record.user.nickname}关注了你`),
    support_count: count('support_count', likes),
    support: latest(likes, likes[0]?.record.route === 'reply' ? '赞了你的评论' : '赞了你的帖子'),
    im_count: partners.reduce(
      (sum, partner) => sum + (partner === host?.uid ? 0 : chatsOf(site).unread(uid, partner)),
      0,
    ),
    im_message: last ? (last.picture ? '[图片]' : last.content) : '',
    at_message: { is_read: count('at_message', mentions), ...latest(mentions, '有人提到了你') },
    message: { is_read: count('message', system), ...latest(system, system[0]?.record.content ?? '') },
    message_new: { is_read: count('message_new', push), title: push[0]?.record.title, ...latest(push, '') },
    notice: {
      is_read: count('notice', own),
      title: own[0]?.record.title,
      create_time: own[0]?.record.create_time,
    },
    message_new_send: {
      is_read: count('message_new_send', posts),
      ...latest(posts, posts[0]?.record.post.title || (posts[0]?.record.post.summary ?? '')),
    },
    message_register: host
      ? { user: summaryOf(call, host), title: greeting, send_time: timeText(joinedAt(site, member)) }
      : [],
  }
}

export const message: Paths = {
  'vyapi/Commessage/message_index': call => ok(counters(call)),
  'vyapi/Commessage/readAllMessage': call => {
    const { uid } = loggedIn(call)
    const chats = chatsOf(call.site)
    const seen = noticesSeen(call.site)
    // The keys also include names that aren't kinds, such as `reply`. Their marks do nothing,
    // because `unread` is only asked for kinds.
    for (const kind of Object.keys(counters(call))) seen.set(`${uid} ${kind}`, Date.now())
    // The marks above don't cover chats, so each partner's messages are marked one by one.
    for (const partner of chats.partnersOf(uid)) chats.markRead(uid, partner)
    return ok({ info: '已全部标为已读' })
  },

  'vyapi/Commessage/messageComment': call => {
    // Type 2 lists the comments the member wrote. It passes no kind, so opening it doesn't mark
    // the received replies as read.
    const { uid } = loggedIn(call)
    return Number(call.fields.type) === 2
      ? ok(page(call, undefined, notices.written(call, uid)))
      : ok(page(call, 'reply_count', notices.received(call, uid)))
  },
  'vyapi/Commessage/atMeList': call =>
    ok({ notice: page(call, 'at_message', notices.mentions(call, loggedIn(call).uid)) }),
  'vyapi/Commessage/messageSupport': call =>
    ok(page(call, 'support_count', notices.likes(call, loggedIn(call).uid))),
  'vyapi/Commessage/interactionInit': () => ok(''),
  'vyapi/Commessage/messageInteraction': call =>
    ok(page(call, 'follow_count', notices.followers(call, loggedIn(call).uid))),
  'vyapi/Commessage/messageUserNotice': call =>
    ok(page(call, 'message', notices.system(call, loggedIn(call).uid))),
  'vyapi/Commessage/messageNew': call => ok(page(call, 'message_new', notices.push(call))),
  'vyapi/Commessage/messageNotice': call => ok(page(call, 'notice', notices.site(call))),
  'vyapi/Commessage/messageNewSend': call =>
    ok(page(call, 'message_new_send', notices.posts(call, loggedIn(call).uid))),

  'vyapi/com/setInvite': call => {
    const notice = notices
      .systemNoticesOf(call.site, loggedIn(call).uid)
      .find(({ route, link_id }) => route === 'invite' && link_id === Number(call.fields.invite_id))
    // Status 2 means not yet answered. A notice that isn't found gives undefined and is refused in
    // the same way, as is a second answer after the status has become 0 or 1.
    if (notice?.invite_status !== 2) return { code: 200, msg: 'error', data: '邀请已失效' }
    // Stores the answer on the notice itself. Zero declines; with 1 the member is added to the
    // forum named in the notice.
    notice.invite_status = Number(call.fields.status)
    if (notice.invite_status) call.site.forum(notice.fid)?.members.add(loggedIn(call).uid)
    return ok(notice.invite_status ? '已加入版块' : '已拒绝邀请')
  },
  'vyapi/com/getReportReason': () =>
    ok({ data: reportReasons.map((name, index) => ({ id: index + 1, name })) }),
  'vyapi/com/reportForum': call => report(call, postById(call, call.fields.content)),
  'vyapi/com/reportComment': call => {
    // `content` holds the id of the comment here, and the post is found through the comment. If
    // the comment is unknown, the report goes on without either.
    const comment = commentById(call.site, call.fields.content)
    return report(call, comment && postById(call, comment.post), comment?.content)
  },
  'vyapi/user/reportUser': call => report(call),
}

/**
 * `getReportReason` numbers these from 1 and `report` subtracts 1 again, so the order is part of
 * what clients send.
 */
const reportReasons = ['垃圾广告', '人身攻击', '色情低俗', '造谣传谣', '侵犯权益', '涉嫌诈骗']

/** Those who look after the site, and after the forum of the post, are told. */
function report(call: Call, post?: Post, comment = '') {
  const { site, fields } = call
  const { uid, nickname } = loggedIn(call)
  // Reason 1 reads index 0. A number outside the list gives undefined, and the member's own words
  // are used instead; if they are blank, the report is refused.
  const reason = reportReasons[Number(fields.reason) - 1] ?? String(fields.other_reason ?? '').trim()
  if (!reason) return { code: 200, msg: 'error', data: '请填写举报原因' }
  // Tags go before the cut to 40 characters, since a cut made first could leave half a tag in the
  // text. The comment's text is preferred to the post's title, and that to its content.
  const about = post && `「${comment || post.title || post.content}」`.replace(/<[^>]+>/g, '').slice(0, 40)
  const content = `${nickname}举报了${site.member(fields.to_uid)?.nickname ?? '匿名用户'}${about ? `的${about}` : ''}：${reason}`
  // `administers` judges the member in the call it gets, so each candidate is put into a small
  // call of their own. The reporter is left out even as an administrator, and a report without a
  // post goes to site administrators only.
  const carers = site.community.members.filter(
    member => member.uid !== uid && (member.admin || (post && administers({ site, member }, post.forums[0]))),
  )
  for (const carer of carers)
    notices.tell(site, carer.uid, {
      title: '收到举报',
      content,
      route: post ? 'thread' : '',
      link_id: post?.id,
    })
  return ok('举报成功，我们会尽快处理')
}
