import { get, type Limits, list, type Nothing, once, post, send, withId } from './call'
import { judgeOutcome } from './habits'
import type {
  AskedField,
  CommentRecord,
  EventSummary,
  ForumRecord,
  Named,
  Numeric,
  PricePlan,
  UserSummary,
} from './records'
import { fieldOf, type Flag, type Id, withUsual } from './reply'

/** An activity. Lists know a part of what its own page does. */
export interface EventRecord extends EventSummary {
  uid?: Id
  user?: UserSummary
  cover?: string
  forum?: ForumRecord
  create_time?: string
  collect?: Numeric
  reply?: Numeric
  support?: Numeric
  is_support?: Flag
  is_recommend?: Flag
  /** 0 online, 1 on site. */
  type?: Flag
  detailed_address?: string
  /** The number of places and who may come, or one text for both. */
  enroll_condition?: Numeric[]
  enroll_start_time_show?: string
  enroll_end_time_show?: string
  /** Days that are left to enrol. */
  enroll_deadline?: Numeric
  /** Places; 0: as many as come. */
  enroll_count?: Numeric
  enroll_reality_count?: Numeric
  /** 0 free, 1 not. */
  price_type?: Flag
  /** Only the first plan counts; free activities have none. */
  price_project?: { item?: PricePlan[] } | false
  is_start_enroll?: Flag
  is_end_enroll?: Flag
  is_enroll?: Flag
  is_power?: Flag
  enroll_power?: Flag
  enroll_people?: { uid: Id; avatar?: string }[]
}
/** These lists lie one level deeper than others. */
export interface Inner<Item> {
  data: Item[]
}
/** Categories come in two levels. */
export interface EventCategory extends Named {
  pid?: Id
  child?: EventCategory[]
}
export const getEventCateList = get<Nothing, EventCategory[]>('/vyapi/event/get_event_cate_list', list)
export const getEventList = post<
  Limits & { cate_id?: Id; price?: string; order_type?: string; search?: string; type?: Numeric },
  Inner<EventRecord>
>('vyapi/event/get_event_list', { empty: { data: [] }, defaults: { page: 1, limit: 20 } })
export const getForumEvent = post<Limits & { forum_id: Id }, Inner<EventRecord>>(
  'vyapi/event/get_forum_event',
  { empty: { data: [] }, defaults: { page: 1, limit: 20 } },
)
export const myEvent = get<Limits & { type: string }, Inner<EventRecord>>('vyapi/event/my_event', {
  empty: { data: [] },
  defaults: { page: 1, limit: 20 },
})
export const getEvent = get<{ id: Id }, EventRecord>('vyapi/event/get_event', {
  // Only this call tells the conditions: when it has none, there are none.
  complete: (event, fields) => withId(withUsual({ enroll_condition: [] }, event), fields),
})
/** Whether an activity still takes place. */
export const checkEventStatus = post<{ event_id: Id }, undefined>('vyapi/event/check_event_status', {
  yes: 'ok',
  judge: judgeOutcome,
})
/** What an organiser asks of those who come. */
export interface EnrolField extends Omit<AskedField, 'field'> {
  /** An entry without it is no field. */
  field?: string
  is_need?: Numeric
  /** What the field begins with, and later the member's answer. */
  content?: string
  /** When the member enrolled. */
  create_time?: string
}
/** Money off for points. */
export interface EnrolDeduction {
  /** The kind of points; without one nothing is offered. */
  score_name?: string
  is_allow?: Flag
  can_money?: Numeric
  can_integral?: Numeric
  /** Points for a yuan. */
  deduction_ratio?: Numeric
  max_money?: Numeric
  hint_text?: string
}
export interface EnrolmentForm {
  datum?: EnrolField[]
  deduction?: EnrolDeduction
  event?: EventRecord
}
export const enrollEvent = get<{ id: Id }, EnrolmentForm>('vyapi/event/enroll_event', { empty: {} })
export interface Enrolled {
  status?: Numeric
  info?: string
  order_id?: Id
  event?: { title: string }
}
/**
 * Sends the activity's id with the answers to its questions, and takes the points that it costs. A refusal may say "ok",
 * with the status 0.
 */
export const enroll = once<{ event_id: Id; [question: string]: unknown }, Enrolled>('/vyapi/event/enroll', {
  csrf: true,
  yes(said) {
    const [order, status] = [fieldOf(said, 'order_id'), fieldOf(said, 'status')]
    if (Number(said.code) !== 200 || Number(status ?? 1) === 0) return false
    return said.msg === 'ok' || status !== undefined || Number(order ?? 0) !== 0
  },
})
export const getEnrollInfo = get<{ event_id: Id }, EnrolField[]>('vyapi/event/get_enroll_info', list)
/** `type`: 1 newest, 2 hot, 3 oldest. */
export const eventThreadReply = post<
  Limits & { event_id: Id; type?: Numeric },
  { list: CommentRecord[]; totalCount: Numeric }
>('vyapi/event/threadReply', {
  yes: 'code',
  empty: { list: [], totalCount: 0 },
  defaults: { page: 1, limit: 20 },
})
export const eventPostAdd = send<{
  event_id: Id
  to_reply_id: Id
  to_reply_uid?: Id
  content: string
  is_at?: Flag
  at_user?: string
  at_department?: string
  image?: string
}>('vyapi/event/postAdd')
export interface Certificate {
  code: string
  /** The activity's title. */
  event: string
  user?: { nickname: string }
  create_time: string
  is_invalid?: Flag
  is_check?: Flag
}
/** A ticket as those at the door see it. */
export interface CheckInRecord {
  event: EventRecord
  /** Who has let the member in. */
  check_user?: { nickname?: string }
  user?: { avatar?: string; nickname?: string; add_time?: string }
  datum?: EnrolField[]
}
/** Somebody who has been let in. */
interface CheckInEntry {
  code: string
  user: string
  check_user: string
  check_time: string
}
export const getCheckCode = get<{ event_id: Id }, Certificate>('vyapi/event/get_check_code')
/** Whether a code is that of a ticket. */
export const inspectCode = post<{ code: string }, undefined>('/vyapi/event/inspect_code', {
  yes: 'ok',
  judge: judgeOutcome,
  csrf: true,
})
export const checkCode = post<{ code: string }, CheckInRecord>('vyapi/event/check_code', { yes: 'ok' })
export const sureCheckCode = send<{ code: string }>('vyapi/event/sure_check_code')
export const isMyCheck = post<Nothing, { is_show?: Flag }>('vyapi/event/is_my_check', { empty: {} })
export const myCheck = post<Limits & { type: string }, Inner<EventRecord & { check_count?: Numeric }>>(
  'vyapi/event/my_check',
  { empty: { data: [] }, defaults: { page: 1, limit: 20 } },
)
export const getCheckNum = post<{ event_id: Id }, { now: Numeric; all: Numeric }>(
  'vyapi/event/get_check_num',
  { yes: 'ok', empty: { now: 0, all: 0 } },
)
export const getCheckList = post<Limits & { type: string; event_id: Id }, Inner<CheckInEntry>>(
  'vyapi/event/get_check_list',
  { empty: { data: [] }, defaults: { page: 1, limit: 20 } },
)
