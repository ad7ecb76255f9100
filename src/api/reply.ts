/** Ids and flags arrive as numbers or as numeric texts. */
export type Id = number | string
export type Flag = 0 | 1 | '0' | '1'

export const isOn = (flag: unknown) => Number(flag) === 1

/** The back end's envelope. */
export interface Envelope {
  code: number
  msg: string
  data?: unknown
  /** Some lists tell their whole length here. */
  count?: number
}

/** A yes, with what was asked for. */
export interface OkReply<Data> extends Envelope {
  yes: true
  data: Data
}

export interface NoReply extends Envelope {
  yes?: false
  /** No good answer came. */
  lost?: true
}

/** What every call resolves with. */
export type Reply<Data = unknown> = OkReply<Data> | NoReply

/** Where a caller has put `false` in the place of an answer. */
export type Answer<Data = unknown> = Reply<Data> | false

export const lostReply: NoReply = { code: 0, msg: '网络繁忙', lost: true }

/** For what is known without asking. */
export const okReply = <Data>(data: Data): OkReply<Data> => ({ code: 200, msg: 'ok', data, yes: true })
export const noReply = (info: string): NoReply => ({ code: 200, msg: 'error', data: info })

/** The back end has done, or sent, what it was asked for. */
export const isOk = <Data>(reply: Answer<Data>): reply is OkReply<Data> => reply && reply.yes === true

/** Nobody knows whether it was done. */
export const isLost = (reply: Answer) => !reply || 'lost' in reply

export type Said = Partial<Envelope>

/** The back end's own words about a reply, or an empty text. */
export function infoOf(reply: Said | false): string {
  if (!reply) return ''
  const { data, msg = '' } = reply
  if (typeof data === 'string' && data) return data
  if (data && typeof data === 'object' && 'info' in data && data.info) return String(data.info)
  return ['ok', 'error'].includes(msg) ? '' : msg
}

/** The back end knows of no login, or of none that still holds. */
export function needsLogin(reply: Said | false): boolean {
  const data = reply && reply.data
  return !!data && typeof data === 'object' && 'need_login' in data && isOn(data.need_login)
}

/** Only members may see it: here the back end says so in words. */
export const isForMembers = (reply: Said | false) => ['请先登录', '没有权限访问'].includes(infoOf(reply))
