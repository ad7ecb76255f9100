/*
 * Supplies the activities of a site and shapes them for lists and for their own pages. They come
 * from two sources: posts of the community that carry an event, and 42 more made per site, whose
 * posts stay out of the feeds. Both are joined into pairs of post and event, which are looked up
 * by the event's id. The list record is the base of the page record, which adds the text, the
 * enrolment and what the viewer has done. States and deadlines are worked out from the clock at
 * each request, so they change without anything being stored.
 */
import type { EventRecord } from '@/api/activities'
import { flag } from '../call'
import { summaryOf, type Viewer } from '../members/people'
import { postRecord } from './posts'
import { type Draft, photo, publish } from '../seed/draft'
import { knownEvents, knownMembers } from '../seed/known'
import type { Event, Post } from '../seed'
import { isNew, members } from '../seed/members'
import { perSite, type Site } from '../site'
import { planRecord } from '../sums'
import { dateTime, onDay } from '../time'

/** An activity and its post. */
export interface Activity {
  /**
   * Has an id of its own, apart from the event's; for the activities made here it is 30000 higher,
   * so event 602 has post 30602.
   */
  post: Post
  event: Event
}

const day = 86_400_000

/**
 * Runs in step with the titles below: both have nine entries and are picked by the same index, so
 * a change of order in one parts pictures from their titles.
 */
const subjects = [
  'mountains',
  'books',
  'wood',
  'lake',
  'bread',
  'forest',
  'desk',
  'street',
  'coffee',
] as const
const titles = [
  '日出之前到山顶：东岭夜行',
  '一本书聊一晚：《山茶文具店》',
  '做一只自己的木勺',
  '环湖骑行四十公里，慢的人先出发',
  '面包课：从酵母开始',
  '认识二十种树',
  '写下一个人：非虚构写作工作坊',
  '老城区的门牌与招牌',
  '手冲咖啡入门',
]

/** The special features of some activities. All others are plain. */
const special: Partial<Record<number, Partial<Event> & { title?: string; by?: number }>> = {
  [knownEvents.everyField]: { title: '山野急救一日课（请完整填写报名表）', form: 'everything' },
  [knownEvents.deduction]: { fee: { yuan: 9.9 }, deduction: 100 },
  // More points than the ordinary member has.
  603: { fee: { yuan: 19 }, deduction: 2000 },
  [knownEvents.tokens]: { fee: { tokens: 12 } },
  [knownEvents.points]: { fee: { score1: 50 }, form: 'nothing' },
  [knownEvents.moneyAndPoints]: { fee: { yuan: 5, score1: 20 } },
  [knownEvents.noRight]: { closed: true },
  [knownEvents.notBegun]: { enrollFrom: onDay(2, 9), enrolled: new Set() },
  [knownEvents.full]: { seats: '6人', enrolled: new Set([4, 5, 6, 7, 8, 9]) },
  [knownEvents.own]: { by: knownMembers.member, title: '老城区夜拍：带上三脚架' },
  [knownEvents.cancelled]: { cancelled: true, collectedBy: new Set([knownMembers.member]) },
  [knownEvents.busy]: {
    title: '社区开放日',
    by: knownMembers.admin,
    enrolled: new Set(
      members
        .filter(member => !isNew(member))
        .slice(2, 36)
        .map(({ uid }) => uid),
    ),
  },
}

/** Activities whose posts are in no feed. */
const others = perSite((): Activity[] =>
  Array.from({ length: 42 }, (_, index) => {
    const id = 601 + index
    // The title and the writer belong to the post and are taken out; what remains overrides fields
    // of the event. Without an entry, the writers go round members 3 to 22.
    const { title, by = 3 + (index % 20), ...more } = special[id] ?? {}
    const name = titles[index % titles.length] ?? ''
    // The titles repeat after nine: index 9 takes the first title again with round 1 and is marked
    // as number 2 of its series.
    const round = Math.floor(index / titles.length)
    // Every third activity is online, beginning with index 1, so 602, 605 and 608 have no place.
    const onSite = index % 3 !== 1
    // A title that speaks of evening or night starts at 19; others start at 9, 11 or 13 by their
    // index. Four hours later all are still within the day.
    const hour = /晚|夜/.test(title ?? name) ? 19 : 9 + (index % 3) * 2
    const draft: Draft = {
      type: 13,
      by,
      ago: 20 + index * 9,
      title: title ?? (round ? `${name}（第${round + 1}期）` : name),
      photos: [photo(subjects[index % subjects.length] ?? 'lake', index + 3, 1200, 840)],
      text: onSite
        ? '<p>不赶时间，也不比快慢。带上水和好心情，迟到请提前说一声。</p><p>集合后先互相认识，再出发；结束时大家一起吃点东西，费用自理。</p>'
        : '<p>在家就能参加，开始前十分钟把链接发给你。泡一杯茶，找个安静的角落。</p><p>先听，再聊；不想开摄像头也没关系，打字一样可以发言。</p>',
    }
    // By default enrolment began three days ago and ends in 3 to 7 days, and the activity follows
    // in 9 to 13, so a plain one is open. The special fields are spread last and win over these.
    const event: Event = {
      id,
      place: onSite ? '湖东路18号 社区中心二楼' : '',
      onSite,
      seats: '30人',
      enrollFrom: onDay(-3, 9),
      enrollTo: onDay(3 + (index % 5), 18),
      from: onDay(9 + (index % 5), hour),
      to: onDay(9 + (index % 5), hour + 4),
      category: index < 20 ? 11 : [12, 21, 22, 3, 4][index % 5],
      enrolled: new Set([5, 9, 14, ...(index > 20 && index % 2 ? [knownMembers.member] : [])]),
      collectedBy: new Set(index > 15 && index < 20 ? [knownMembers.member] : []),
      ...more,
    }
    return { post: publish(30_000 + id, draft), event }
  }),
)

/**
 * Joined anew at each call, so a post published with an event appears at once. Those from the feed
 * come first and would be found first if two ids were equal.
 */
export const activities = (site: Site): Activity[] => [
  ...site.community.posts.flatMap(post => (post.event ? { post, event: post.event } : [])),
  ...others(site),
]

/** Finds an activity by its own id, which isn't that of its post. */
export const activityById = (site: Site, id: unknown) =>
  activities(site).find(({ event }) => event.id === Number(id))

/**
 * Reads the number at the start of the text: 30人 gives 30, and a text without a leading number
 * gives 0.
 */
export const placesOf = ({ seats }: Event) => parseInt(seats) || 0

/**
 * The checks run in order of time and the first that fits wins, so cancelling hides every other
 * state. This relies on enrolment ending before the activity begins; otherwise a running one would
 * still count as open for enrolment.
 */
function stateOf({ cancelled, enrollFrom, enrollTo, from, to }: Event) {
  const now = Date.now()
  if (cancelled) return '活动已取消'
  if (now < enrollFrom) return '报名未开始'
  // The last moment still counts as open, in agreement with is_end_enroll on the page, which turns
  // 1 only after it.
  if (now <= enrollTo) return '报名进行中'
  if (now < from) return '报名已截止'
  return now < to ? '活动进行中' : '活动已结束'
}

/** An activity as lists show it. */
export function activityRecord(viewer: Viewer, { post, event }: Activity): EventRecord {
  // A post without pictures leaves this undefined, and the cover becomes an empty text.
  const [picture] = postRecord(viewer, post).image ?? []
  return {
    id: event.id,
    title: post.title,
    cover: picture?.image ?? '',
    is_recommend: flag(event.id === knownEvents.open || event.id % 7 === 0),
    type: flag(event.onSite),
    price_type: flag(event.fee),
    start_time: dateTime(event.from),
    end_time: dateTime(event.to),
    status_value: stateOf(event),
    view: post.views,
    enroll_reality_count: event.enrolled.size,
  }
}

/**
 * Splits at the first space: the street and number become the address, and the rest, with its
 * spaces restored, the detail. An online activity has an empty place and gets two empty texts.
 */
function placeOf({ place }: Event) {
  const [address = '', ...within] = place.split(' ')
  return { address, detailed_address: within.join(' ') }
}

/** An activity as its own page shows it. */
export function activityPage(viewer: Viewer, activity: Activity): EventRecord {
  const { post, event } = activity
  const { member, site } = viewer
  const card = postRecord(viewer, post)
  // One moment for the whole enrolment part, so the days left and the two flags can't disagree.
  // Days are rounded up: an hour before the end still shows 1, and afterwards 0.
  const now = Date.now()
  // Members whom the site doesn't find are dropped, so fewer people may be listed than the
  // enrolled count, which is the size of the set.
  const enrolled = [...event.enrolled].flatMap(uid => site.member(uid) ?? [])
  return {
    ...activityRecord(viewer, activity),
    content: post.content,
    uid: post.by,
    user: card.user,
    collect: event.collectedBy.size,
    reply: card.reply_count,
    support: card.support_count,
    is_support: flag(card.is_support),
    is_collect: flag(member && event.collectedBy.has(member.uid)),
    forum: [card.forum].flat()[0],
    create_time: card.send_time,
    ...placeOf(event),
    enroll_condition: [event.seats, event.closed ? '户外徒步版主' : '所有成员'],
    enroll_count: placesOf(event),
    enroll_deadline: Math.max(0, Math.ceil((event.enrollTo - now) / day)),
    enroll_start_time: Math.floor(event.enrollFrom / 1000),
    enroll_end_time: Math.floor(event.enrollTo / 1000),
    enroll_start_time_show: dateTime(event.enrollFrom),
    enroll_end_time_show: dateTime(event.enrollTo),
    price_project: event.fee ? { item: [planRecord(event.fee)] } : false,
    is_start_enroll: flag(now >= event.enrollFrom),
    is_end_enroll: flag(now > event.enrollTo),
    is_enroll: flag(member && event.enrolled.has(member.uid)),
    is_power: flag(!event.closed),
    enroll_power: flag(!event.closed),
    enroll_people: enrolled
      .map(other => summaryOf(viewer, other))
      .map(({ uid, avatar }) => ({ uid, avatar })),
  }
}
