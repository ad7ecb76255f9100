/*
 * Keeps the tickets of each site and the forms that members fill in to get one. The list is
 * derived from the enrolled members when a site's tickets are first asked for, and from then on
 * `enrol` extends it. An event's `enrolled` set and this list describe the same fact, so they have
 * to change together.
 */
import type { EnrolField } from '@/api/activities'
import { type Activity, activities } from './activities'
import { knownEvents, knownMembers, knownTickets } from '../seed/known'
import { perSite, type Site } from '../site'

/** A member's ticket for an activity. */
export interface Ticket {
  code: string
  event: number
  uid: number
  time: number
  answers: Record<string, string>
  used?: { by: number; time: number }
  invalid?: boolean
}

/**
 * The choices of `select` and `checkbox` are one text, parted by "\r\n". `is_need` is a text too:
 * '0' is truthy in JavaScript, so compare it with '1'.
 */
const everyField: EnrolField[] = [
  { field: 'realname', name: '姓名', form_type: 'text', is_need: '1' },
  { field: 'rztx', name: '胸牌上的称呼', form_type: 'text', input_tips: '中文或英文' },
  { field: 'mobile', name: '手机号码', form_type: 'mobile', is_need: '1' },
  { field: 'email', name: '邮箱', form_type: 'email' },
  { field: 'age', name: '年龄', form_type: 'number' },
  { field: 'height', name: '身高（米）', form_type: 'floatnumber' },
  {
    field: 'level',
    name: '户外经验',
    form_type: 'select',
    setting: '没有\r\n走过几次\r\n常年在外',
    is_need: '1',
  },
  { field: 'gear', name: '自带装备', form_type: 'checkbox', setting: '登山杖\r\n头灯\r\n急救包\r\n睡袋' },
  { field: 'birthday', name: '出生日期', form_type: 'date' },
  { field: 'arrival', name: '预计到达', form_type: 'datetime', input_tips: '早到有热茶' },
  { field: 'home', name: '所在地区', form_type: 'address' },
  { field: 'photo', name: '一寸照片', form_type: 'file', input_tips: '用于制作胸牌' },
  { field: 'plate', name: '车牌号', form_type: 'plate', is_need: '0' },
  { field: 'note', name: '想对领队说的话', form_type: 'textarea' },
  { field: '', name: '说明', form_type: 'text' },
]
const fewFields: EnrolField[] = [
  { field: 'realname', name: '姓名', form_type: 'text', is_need: '1' },
  { field: 'mobile', name: '手机号码', form_type: 'mobile', is_need: '1' },
]

/**
 * A form that is neither 'nothing' nor 'everything' gets the short one. Both lists are shared by
 * all activities, so callers must not change them.
 */
export function formOf({ event }: Activity) {
  if (event.form === 'nothing') return []
  return event.form === 'everything' ? everyField : fewFields
}

const codes: Partial<Record<number, string>> = {
  [knownEvents.photoWalk]: knownTickets.good,
  [knownEvents.ended]: knownTickets.used,
  622: knownTickets.short,
  624: knownTickets.invalid,
}

/** The tickets of a site. Members who were enrolled on the first day have one. */
const ticketsOf = perSite((site: Site): Ticket[] =>
  activities(site).flatMap(({ post, event }) =>
    [...event.enrolled].map((uid, index): Ticket => {
      const isKnown = uid === knownMembers.member
      // Only the known member gets a code from the table, and only for the events listed there.
      // Otherwise event 630 and member 12 give "T6300012"; a uid longer than four digits is kept
      // whole.
      const code = (isKnown && codes[event.id]) || `T${event.id}${String(uid).padStart(4, '0')}`
      // At the busy event, the first thirty to enrol count as used. Index 6 was let in by the
      // post's author six minutes ago, index 7 by the administrator seven minutes ago.
      const isUsed = code === knownTickets.used || (event.id === knownEvents.busy && index < 30)
      return {
        code,
        event: event.id,
        uid,
        time: post.time + 3_600_000,
        answers: {
          realname: site.member(uid)?.nickname ?? '',
          mobile: `138****${String(uid).padStart(4, '0')}`,
        },
        used: isUsed
          ? { by: index % 3 ? knownMembers.admin : post.by, time: Date.now() - index * 60_000 }
          : undefined,
        invalid: code === knownTickets.invalid,
      }
    }),
  ),
)

export const tickets = ticketsOf

/** Enrols a member and gives them their ticket. */
export function enrol(site: Site, { event }: Activity, uid: number, answers: Ticket['answers']) {
  // This has to come before the member joins `enrolled`. If this is the first use of the list, it
  // is built from that set, and a member already added would get one ticket there and a second
  // from the push below.
  const all = ticketsOf(site)
  // Enrolling again changes nothing: the first ticket and its answers stay.
  if (event.enrolled.has(uid)) return
  event.enrolled.add(uid)
  all.push({
    code: `T${event.id}${String(uid).padStart(4, '0')}`,
    event: event.id,
    uid,
    time: Date.now(),
    answers,
  })
}
