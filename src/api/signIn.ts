import { get, list, type Nothing, okList, send } from './call'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'

/** The points that a sign-in has brought: to be told, and by the fields of the member's record. */
export interface SignedIn {
  jifen?: { name: string; one: Numeric }[]
  scores?: { flag: string; num: Numeric }[]
}
export const qiandao = send<Nothing, SignedIn>('/vyapi/user/qiandao', { method: 'GET', yes: 'code' })
/** The week from Monday on, and the days in a row. Anything but the number 0 means signed in. */
export interface SignList {
  sign_list?: { sign: unknown }[]
  sign_count?: Numeric
}
export const getSignList = get<Nothing, SignList>('/vyapi/user/getSignList', { yes: 'code', empty: {} })
interface SignRemind {
  /** The site offers it. */
  site_open?: Flag
  /** "20:00", or empty. */
  remind_time?: string
  open?: Flag
}
export const getSignRemind = get<Nothing, SignRemind>('/vyapi/user/getSignRemind', { empty: {} })
export const setSignRemind = send<{ status: Flag }>('/vyapi/user/setSignRemind', {
  always: { subscribe_count: 0 },
})
/** A member's level. The next one begins at `next`; `diff` is missing to it, at the top 0. */
export interface Grade {
  grade: Numeric
  next: Numeric
  diff: Numeric
  icon?: string
  image?: string
  /** Starts with the level's number. */
  new_name?: Numeric[]
}
export const usergrade = get<Nothing, { usergrade: Grade }>('/vyapi/user/usergrade', { yes: 'code' })
/** A kind of points. `flag` names the field of the member's record that has the amount. */
export interface ScoreType {
  name: string
  flag: string
  status: Flag
}
export const jifentype = get<Nothing, ScoreType[]>('/vyapi/user/jifentype', list)
/** Rules as HTML: 1 levels, 3 points, 4 sign-in. */
export const userDescType = (type: Id) =>
  get<Nothing, string>(`/vyapi/user/desc/type/${type}`, { isText: true })()
/** A task. How far the member has come stands in the field that `jifenflag` names. */
export interface TaskRecord {
  name: string
  explain?: string
  icon?: string
  jifenflag: string
  require: Numeric
  /** Where it is done; texts and "|" may stand before the address. */
  url?: string
  adv_id?: string
  [progress: string]: Numeric | undefined
}
/** Tasks: 1 daily, 2 weekly, 3 for new members, 4 advanced. */
export const renwuLeixing = (type: Id) =>
  get<Nothing, TaskRecord[]>(`/vyapi/user/renwu/leixing/${type}`, list)()
/** Tells that a web page was visited for a task; 20000 when it counts. */
export const zidingyi = send<{ jifenflag: string; url: string }>('/vyapi/user/zidingyi', {
  method: 'GET',
  yes: ({ data }) => Number(data) === 20000,
})
export const myScore = get<Nothing, { name: string; value: Numeric; flag?: string }[]>(
  '/commonapi/index/myScore',
  okList,
)
/** A change of the member's points. */
export interface PointsEntry {
  /** "签到", or where the change comes from. */
  model?: string
  /** 0: what was done has been undone. */
  type?: Numeric
  explain?: string
  /** Seconds. */
  create_time: Numeric
  score?: { name: string; value: Numeric }[]
}
/** `type`: "all", "plus" or "reduce"; `flag`: a kind of points, or empty. */
export const myScoreLog = get<{ type: string; page?: number; flag?: string }, PointsEntry[]>(
  '/commonapi/index/myScoreLog',
  list,
)
