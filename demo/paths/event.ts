import { type Call, type Paths, flag, loggedIn, ok, pageOf, refuse } from '../call'
import { dateTime } from '../time'
import { commentRecord, commentsOn, sorted } from '../comments'
import { summaryOf } from '../people'
import { postRecord } from '../posts'
import { write } from '../writing'

/** The activity of that id with its post; an activity isn't reached by the post's own id. */
function eventOf({ site }: Pick<Call, 'site'>, id: unknown) {
  const post = site.community.posts.find(({ event }) => event?.id === Number(id))
  return post?.event && { post, event: post.event }
}

const gone = refuse('活动不存在')

export const event: Paths = {
  'vyapi/event/get_event': call => {
    const found = eventOf(call, call.fields.id)
    if (!found) return gone
    const { post, event } = found
    const { member, site } = call
    const card = postRecord(call, post)
    const now = Date.now()
    const enrolled = [...event.enrolled].flatMap(uid => site.member(uid) ?? [])
    post.views++
    return ok({
      id: event.id,
      title: post.title,
      content: post.content,
      cover: card.image?.[0]?.image ?? '',
      uid: post.by,
      user: card.user,
      view: post.views,
      collect: event.collectedBy.size,
      reply: card.reply_count,
      support: card.support_count,
      is_support: card.is_support,
      is_collect: flag(member && event.collectedBy.has(member.uid)),
      type: flag(event.onSite),
      forum: Array.isArray(card.forum) ? card.forum[0] : card.forum,
      create_time: card.send_time,
      start_time: dateTime(event.from),
      end_time: dateTime(event.to),
      detailed_address: event.place,
      enroll_condition: [event.seats, '所有成员'],
      enroll_start_time: Math.floor(event.enrollFrom / 1000),
      enroll_end_time: Math.floor(event.enrollTo / 1000),
      enroll_start_time_show: dateTime(event.enrollFrom),
      enroll_end_time_show: dateTime(event.enrollTo),
      price_type: flag(event.fee),
      price_project: event.fee
        ? { item: [{ amount: event.fee, cash_type: 1, is_cash: 1, jifen_num: 0, jifen_name: '积分' }] }
        : null,
      is_start_enroll: flag(now >= event.enrollFrom),
      is_end_enroll: flag(now > event.enrollTo),
      is_enroll: flag(member && event.enrolled.has(member.uid)),
      is_power: 1,
      enroll_power: 1,
      enroll_people: enrolled
        .map(other => summaryOf(call, other))
        .map(({ uid, avatar }) => ({ uid, avatar })),
    })
  },
  'vyapi/event/collect': call => {
    const { uid } = loggedIn(call)
    const collected = eventOf(call, call.fields.event_id)?.event.collectedBy
    if (!collected) return gone
    if (collected.delete(uid)) return ok({ info: '取消收藏成功' })
    collected.add(uid)
    return ok({ info: '收藏成功' })
  },
  'vyapi/event/threadReply': call => {
    const found = eventOf(call, call.fields.event_id)
    if (!found) return gone
    const comments = commentsOn(call.site, found.post).filter(({ floor }) => !floor)
    const page = pageOf(sorted(comments, Number(call.fields.type)), call.fields, 20)
    return ok({
      list: page.map(comment => commentRecord(call, found.post, comment)),
      totalCount: comments.length,
    })
  },
  'vyapi/event/postAdd': call => {
    const found = eventOf(call, call.fields.event_id)
    return found ? write(call, found.post) : gone
  },
}
