/*
 * Lists and searches activities, opens one, collects it, and handles the comments under it. Each
 * activity pairs an `event`, with its enrolments and collectors, and a `post`, with its title,
 * author and views; comments hang on the post, so reading and writing them uses the ordinary
 * comment functions. Lists follow one path: filter, cut a page with `pageOf`, then turn only that
 * page into records.
 */
import { type Call, type Paths, loggedIn, ok, pageOf, refuse } from '../call'
import {
  type Activity,
  activities,
  activityById,
  activityRecord,
  activityPage,
} from '../community/activities'
import { commentRecord, commentsOn, sorted } from '../community/comments'
import { write } from '../community/writing'

const eventOf = ({ site }: Pick<Call, 'site'>, id: unknown) => activityById(site, id)

const gone = refuse('活动不存在')

/**
 * The id of a child is that of its parent followed by one digit, and `isIn` depends on it: 12
 * divided by ten and rounded down is 1, so 户外 includes 骑行. New ids have to keep this pattern.
 */
const categories = [
  {
    id: 1,
    name: '户外',
    pid: 0,
    child: [
      { id: 11, name: '徒步', pid: 1 },
      { id: 12, name: '骑行', pid: 1 },
    ],
  },
  {
    id: 2,
    name: '阅读与写作',
    pid: 0,
    child: [
      { id: 21, name: '读书会', pid: 2 },
      { id: 22, name: '非虚构写作工作坊', pid: 2 },
    ],
  },
  { id: 3, name: '手工', pid: 0, child: [] },
  { id: 4, name: '亲子', pid: 0 },
]

/** Whether an activity belongs to a category, or to one below it. */
const isIn = (wanted: number, { event }: Activity) =>
  !wanted || event.category === wanted || Math.floor((event.category ?? 0) / 10) === wanted

/**
 * Each puts the largest value first: the newest, the most viewed, the most enrolled.
 */
const orders: Record<string, (one: Activity, other: Activity) => number> = {
  time: (one, other) => other.post.time - one.post.time,
  view: (one, other) => other.post.views - one.post.views,
  enroll: (one, other) => other.event.enrolled.size - one.event.enrolled.size,
}

/** All activities, searched and narrowed down. */
function list(call: Call) {
  const { cate_id, price, order_type, search, type } = call.fields
  // An absent filter lets everything through. For `price`, "pay" keeps activities with a fee and
  // any other non-empty value those without; `type` counts only as 0 or 1, where 1 means on site.
  const found = activities(call.site).filter(
    activity =>
      !activity.event.cancelled &&
      isIn(Number(cate_id) || 0, activity) &&
      (!price || (price === 'pay') === !!activity.event.fee) &&
      (!['0', '1'].includes(String(type)) || activity.event.onSite === (String(type) === '1')) &&
      activity.post.title.includes(String(search ?? '').trim()),
  )
  // An unknown or missing `order_type` keeps the order that `activities` gives.
  const order = orders[String(order_type)]
  const sortedList = order ? [...found].sort(order) : found
  return ok({ data: pageOf(sortedList, call.fields, 20).map(activity => activityRecord(call, activity)) })
}

function own(call: Call) {
  const { uid } = loggedIn(call)
  const belongs: Record<string, (activity: Activity) => boolean> = {
    enroll: ({ event }) => event.enrolled.has(uid),
    collect: ({ event }) => event.collectedBy.has(uid),
    my_event: ({ post }) => post.by === uid,
  }
  // An unknown `type` gives an empty list rather than an error. Cancelled activities are not
  // filtered out here, unlike in `list`.
  const found = activities(call.site).filter(belongs[String(call.fields.type)] ?? (() => false))
  return ok({ data: pageOf(found, call.fields).map(activity => activityRecord(call, activity)) })
}

/** Activities: finding one, reading about it, talking about it. */
export const event: Paths = {
  'vyapi/event/get_event_cate_list': () => ok(categories),
  'vyapi/event/get_event_list': list,
  'vyapi/event/my_event': own,
  'vyapi/event/check_event_status': call => {
    const found = eventOf(call, call.fields.event_id)
    return found && !found.event.cancelled ? ok('') : refuse('活动已取消')
  },
  'vyapi/event/get_event': call => {
    const found = eventOf(call, call.fields.id)
    if (!found || found.event.cancelled) return gone
    // Counted only after the test above, so asking for a cancelled activity adds no view, and
    // before the page is built.
    found.post.views++
    return ok(activityPage(call, found))
  },
  'vyapi/event/collect': call => {
    const { uid } = loggedIn(call)
    const collected = eventOf(call, call.fields.event_id)?.event.collectedBy
    if (!collected) return gone
    // One call both collects and undoes it: `delete` is true only if the member had collected the
    // activity.
    if (collected.delete(uid)) return ok({ info: '取消收藏成功' })
    collected.add(uid)
    return ok({ info: '收藏成功' })
  },
  'vyapi/event/threadReply': call => {
    const found = eventOf(call, call.fields.event_id)
    if (!found) return gone
    // Comments with a `floor` are left out of both the page and `totalCount`, which counts all the
    // remaining comments and not just those on the page.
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
