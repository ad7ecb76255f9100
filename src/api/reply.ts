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
  data: Data | Refusal | string | null
  /** Some lists tell their whole length here. */
  count?: number
}

export interface OkReply<Data> extends Reply<Data> {
  data: Data
}

interface AcceptedReply<Data> extends Reply<Data> {
  data: Data | null
}

/** What `api` gives: nothing in it when no answer came, false when a guest was sent to the login page. */
export type Answer<Data = unknown> = Partial<Reply<Data>> | false

/** The back end has done what it was asked to do. It may have nothing more to say. */
export const isDone = <Data>(reply: Answer<Data>): reply is Reply<Data> => reply && reply.msg === 'ok'

/** The back end has sent what was asked for; only after this check may `data` be read. */
export const isOk = <Data>(reply: Answer<Data>): reply is OkReply<Data> =>
  isDone(reply) && (reply.data ?? null) !== null

/** For calls that put a text of their own into `msg`: only `code` tells then whether it was done. */
export const isAccepted = <Data>(reply: Answer<Data>): reply is AcceptedReply<Data> =>
  isDone(reply) || (reply && Number(reply.code) === 200 && reply.msg !== 'error')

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
