/** Ids arrive as numbers or as numeric texts. */
export type Id = number | string

declare const raw: unique symbol
/** To the compiler alone: Vue would take what a component is given for an object, and refuse it. */
interface Unread {
  valueOf(): number | string
  [raw]?: never
}

/**
 * A number of the back end's, which may have come as its text: "0" is true, "1" isn't 1, and "1,200.00" is none at all.
 * So nothing may be asked of it (`npm run types` sees to that) before `isOn`, `Number` or `amountOf` has read it, or
 * `valueOf()` where the two mean different things. Any number or text can be written into it.
 */
export type RawNumber = /* @vue-ignore */ Unread
export type Flag = RawNumber

/** One answer has an id as a number, another one as its text. What has none is like nothing else. */
export const isSameId = (one?: RawNumber | false, other?: RawNumber | false) =>
  one !== undefined && one !== false && `${one}` === `${other}`

export const isOn = (flag: unknown) => Number(flag) === 1

/** A record with the usual values where it tells none. */
export function withUsual<Usual extends object, Record extends object>(usual: Usual, record?: Record) {
  const told = Object.entries(record ?? {}).filter(([, value]) => value !== undefined)
  return { ...usual, ...Object.fromEntries(told) } as Usual & Record
}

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
  yes: false
  /** No good answer came. */
  lost?: true
  /** The back end agrees, but what was asked for doesn't exist. */
  none?: true
}

/** What every call resolves with. */
export type Reply<Data = unknown> = OkReply<Data> | NoReply

export const lostReply: NoReply = { code: 0, msg: '网络繁忙', yes: false, lost: true }

/** For what is known without asking. */
export const okReply = <Data>(data: Data): OkReply<Data> => ({ code: 200, msg: 'ok', data, yes: true })
export const noReply = (info: string): NoReply => ({ code: 200, msg: 'error', data: info, yes: false })

/** The back end has done, or sent, what it was asked for. */
export const isOk = <Data>(reply: Reply<Data>): reply is OkReply<Data> => reply.yes === true

/** Nobody knows whether it was done. */
export const isLost = (reply: Reply) => 'lost' in reply

export type Said = Partial<Envelope>

/** One field of the record that came, whatever it is; texts and lists have none. */
export const fieldOf = ({ data }: Said, name: string): unknown =>
  typeof data === 'object' && data ? Reflect.get(data, name) : undefined

/**
 * The back end's own words about a reply, or an empty text. A refusal without words would look like a yes: `reasonOf` has
 * some for it.
 */
export function infoOf(reply: OkReply<unknown>): string
export function infoOf(reply: Reply): string | undefined
export function infoOf(said: Said): string
export function infoOf(said: Said) {
  const { data, msg = '' } = said
  if (typeof data === 'string' && data) return data
  const info = fieldOf(said, 'info')
  if (info) return String(info)
  return ['ok', 'error'].includes(msg) ? '' : msg
}

/** Why it is no yes. */
export const reasonOf = (reply: NoReply) =>
  infoOf(reply) || (reply.none ? '暂无数据' : '网络繁忙，请稍候重试')

/** The back end knows of no login, or of none that still holds. */
export const needsLogin = (said: Said) => isOn(fieldOf(said, 'need_login'))

/** Only members may see it: here the back end says so in words. */
export const isForMembers = (reply: Said) => ['请先登录', '没有权限访问'].includes(infoOf(reply))

/** The back end won't have it, whoever asks: no answer that got lost, nor one that a login would change. */
export const isRefusal = (reply: Reply) =>
  !isOk(reply) && !isLost(reply) && !needsLogin(reply) && !isForMembers(reply)

/** What a member who has done something is told: a refusal without words is none that they could see. */
export const wordsOf = (reply: Reply) =>
  isOk(reply) || needsLogin(reply) ? (infoOf(reply) ?? '') : reasonOf(reply)
