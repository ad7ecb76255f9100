import { get, type Limits, post, send } from './call'
import type { CommentRecord, EventSummary, ForumRecord, Numeric, UserSummary } from './records'
import type { Flag, Id } from './reply'

/** An activity as its own page shows it. */
export interface EventRecord extends EventSummary {
  uid: Id
  user: UserSummary
  cover?: string
  forum?: ForumRecord
  create_time?: string
  collect?: Numeric
  reply?: Numeric
  support?: Numeric
  is_support?: Flag
  /** On site. */
  type?: Flag
  detailed_address?: string
  /** The number of places and who may come, or one text for both. */
  enroll_condition?: Numeric[] | null
  enroll_start_time_show?: string
  enroll_end_time_show?: string
  price_type?: Flag
  price_project?: {
    /** `cash_type` 1 money, 2 tokens. */
    item: {
      amount?: Numeric
      cash_type?: Numeric
      is_cash?: Flag
      jifen_num?: Numeric
      jifen_name?: string
    }[]
  } | null
  is_start_enroll?: Flag
  is_end_enroll?: Flag
  is_enroll?: Flag
  is_power?: Flag
  enroll_power?: Flag
  enroll_people?: { uid: Id; avatar?: string }[]
}

export const getEventCateList = get('/vyapi/event/get_event_cate_list')
export const getEventList = post<
  Limits & { cate_id?: Id; price?: Numeric; order_type?: Numeric; search?: string; type?: Numeric }
>('vyapi/event/get_event_list', { defaults: { page: 1, limit: 20 } })
/** An activity above a forum's posts. */
export interface ForumActivity {
  id: Id
  cover: string
  title: string
  address: string
  /** 0: online. */
  type?: Numeric
}
type ForumActivities = Limits & { forum_id: Id }
export const getForumEvent = post<ForumActivities, { data: ForumActivity[] }>('vyapi/event/get_forum_event', {
  defaults: { page: 1, limit: 20 },
})
/** The first few, kept for the forum's next opening. */
export const getForumEventTwo = post<ForumActivities, { data: ForumActivity[] }>(
  'vyapi/event/get_forum_event',
  {
    defaults: { page: 1, limit: 20 },
    cache: ({ forum_id }) => ({ cacheTime: 600, uni: forum_id }),
  },
)
export const myEvent = get<Limits & { type: Numeric }>('vyapi/event/my_event', {
  defaults: { page: 1, limit: 20 },
})
export const getEvent = get<{ id: Id }, EventRecord>('vyapi/event/get_event', { yes: 'not-error' })
/** Collects an activity, or ends it. */
export const eventCollect = send<{ event_id: Id }>('vyapi/event/collect')

export const checkEventStatus = send<{ event_id: Id }>('vyapi/event/check_event_status')
/** The answers to the activity's own questions beside its id. */
export const enroll = send<{ event_id: Id; [question: string]: unknown }>('/vyapi/event/enroll', {
  yes: 'code',
})
export const getEnrollInfo = get<{ event_id: Id }>('vyapi/event/get_enroll_info', { yes: 'not-error' })

/** `type`: 1 newest, 2 hot, 3 oldest. */
export const eventThreadReply = post<
  Limits & { event_id: Id; type?: Numeric },
  { list: CommentRecord[]; totalCount: number }
>('vyapi/event/threadReply', { yes: 'code', defaults: { page: 1, limit: 20 } })
export const eventPostAdd = send<{
  event_id: Id
  to_reply_id: Id
  to_reply_uid?: Id
  content: string
  is_at?: Flag
  at_user?: string
  at_department?: string
  image?: string
}>('vyapi/event/postAdd', { yes: 'not-error' })

// Tickets

export const getCheckCode = get<{ event_id: Id }>('vyapi/event/get_check_code', { yes: 'not-error' })
export const inspectCode = post<{ code: string }>('/vyapi/event/inspect_code')
export const checkCode = post<{ code: string }>('vyapi/event/check_code')
export const sureCheckCode = send<{ code: string }>('vyapi/event/sure_check_code')
export const isMyCheck = post('vyapi/event/is_my_check', { yes: 'not-error' })
export const myCheck = post<Limits & { type: Numeric }>('vyapi/event/my_check', {
  defaults: { page: 1, limit: 20 },
})
export const getCheckNum = post<{ event_id: Id }>('vyapi/event/get_check_num')
export const getCheckList = post<Limits & { type: Numeric; event_id: Id }>('vyapi/event/get_check_list', {
  defaults: { page: 1, limit: 20 },
})
