/** Ids and flags arrive as numbers or as numeric texts. */
export type Id = number | string
export type Flag = 0 | 1 | '0' | '1'

export const isOn = (flag: unknown) => Number(flag) === 1

/** What the back end puts in place of `data` when it refuses. */
export interface Refusal {
  info?: string
  need_login?: Flag
}

export interface Reply<Data = unknown> {
  code: number
  msg: string
  data?: Data | Refusal | string
  /** Some lists tell their whole length here. */
  count?: number
  /** Whether the back end said yes, in the way that it has for this call. */
  yes?: boolean
}

/** What every call resolves with when no good answer came: the back end may have done what it was asked to do. */
export const lostReply = { code: 0, msg: '网络繁忙', yes: false } satisfies Reply

export interface OkReply<Data> extends Reply<Data> {
  data: Data
}

/** What `api` gives: nothing in it when no answer came, false when a guest was sent to the login page. */
export type Answer<Data = unknown> = Partial<Reply<Data>> | false

/** The back end has done, or sent, what it was asked for; only after this check may `data` be read. */
export const isOk = <Data>(reply: Answer<Data>): reply is OkReply<Data> => reply && reply.yes === true

/** Nobody knows whether it was done. */
export const isLost = (reply: Answer) => !reply || !reply.code

/** The back end's own words about a reply, or an empty text. */
export function infoOf(reply: Answer): string {
  if (!reply) return ''
  const { data, msg = '' } = reply
  if (typeof data === 'string' && data) return data
  if (data && typeof data === 'object' && 'info' in data && data.info) return String(data.info)
  return ['ok', 'error'].includes(msg) ? '' : msg
}

/** The back end knows of no login, or of none that still holds. */
export function needsLogin(reply: Answer): boolean {
  const data = reply && reply.data
  return typeof data === 'object' && data !== null && 'need_login' in data && isOn(data.need_login)
}

/** Only members may see it: here the back end says so in words. */
export const isForMembers = (reply: Answer) => ['请先登录', '没有权限访问'].includes(infoOf(reply))

/** `true` when a comment was deleted, otherwise what to tell the member. */
export function deleteResultMessage(reply: Partial<Reply>): true | string {
  const { msg } = reply
  return msg === '删除成功' || infoOf(reply) || (msg !== 'ok' && msg) || '删除失败'
}
