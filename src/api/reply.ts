/** Ids arrive as numbers or as numeric texts. */
export type Id = number | string

declare const raw: unique symbol
/** Only for the compiler. Vue mustn't see this type: it would expect objects as props, and complain of numbers. */
interface Unread {
  valueOf(): number | string
  [raw]?: never
}

/**
 * A number from the back end. It may have come as a text, and "0" is true, "1" isn't 1, and "1,200.00" no number at
 * all. So nothing may be asked of it (`npm run types` sees to that) before `isOn`, `Number` or `amountOf` has read it,
 * or `valueOf()` where the two mean different things. Any number or text can be written into it.
 */
export type RawNumber = /* @vue-ignore */ Unread
export type Flag = RawNumber

/** Compares ids, which come as numbers in one answer and as texts in another. A missing one is like no other. */
export const isSameId = (one?: RawNumber | false, other?: RawNumber | false) =>
  one !== undefined && one !== false && `${one}` === `${other}`

export const isOn = (flag: unknown) => Number(flag) === 1

/** A record with the usual values where it tells none. */
export function withUsual<Usual extends object, Record extends object>(usual: Usual, record?: Record) {
  const told = { ...record }
  for (const key in told) if (Reflect.get(told, key) === undefined) Reflect.deleteProperty(told, key)
  return { ...usual, ...told } as Usual & Record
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
}

/** What every call resolves with. */
export type Reply<Data = unknown> = OkReply<Data> | NoReply

declare const sent: unique symbol
/** What something has led to that was sent, as against the answer to a question: only the compiler sees the difference. */
export type Outcome<Data = unknown> = Reply<Data> & { [sent]?: never }
/** A call that brings anything but an outcome. */
export type Question<Answer> = Promise<Answer> &
  (typeof sent extends keyof Answer
    ? 'Tell the member how it has ended, wherever they are. Then ask `stayed()`.'
    : unknown)

export const lostReply: NoReply = { code: 0, msg: '网络繁忙', yes: false, lost: true }

/** For a call that sets a password. Its code is used up then, and the next try would only say so. */
export const newPasswordLost = '网络繁忙，新密码可能已生效'
/** For a call that checks a code. Each is good once, and the next try may call it wrong. */
export const codeLost = '网络繁忙，验证码可能已失效，请重新获取'

/** An answer for something that is known without asking. */
export const okReply = <Data>(data: Data): OkReply<Data> => ({ code: 200, msg: 'ok', data, yes: true })
/** What a call answers, with only what `read` takes from it. */
export async function partOf<Data, Part>(
  call: Promise<Reply<Data>>,
  read: (data: Data) => Part,
): Promise<Reply<Part>> {
  const reply = await call
  return isOk(reply) ? okReply(read(reply.data)) : reply
}
export const noReply = (info: string): NoReply => ({ code: 200, msg: 'error', data: info, yes: false })

/** Whether the back end has done, or sent, what it was asked for. */
export const isOk = <Data>(reply: Reply<Data>): reply is OkReply<Data> => reply.yes === true

/** Whether no answer came: nobody knows then if it was done. */
export const isLost = (reply: Reply) => 'lost' in reply

export type Said = Partial<Envelope>

/** One field of the record that came, whatever it is; texts and lists have none. */
export const fieldOf = ({ data }: Said, name: string): unknown =>
  typeof data === 'object' && data ? Reflect.get(data, name) : undefined

/** Either sign of a yes. Most calls go by it; for the others it is a part of their own `yes`. */
export const either = ({ code, msg }: Said) => msg === 'ok' || Number(code) === 200
/** For the `yes` of a call: an answer without this field is a refusal. */
export const brings = (field: string) => (said: Said) => Number(said.code) !== 400 && !!fieldOf(said, field)
/** For the `yes` of a call: its answer has a `status`, which counts more than what the envelope says. */
export const hasStatus = (said: Said) => isOn(fieldOf(said, 'status'))

/**
 * The back end's own words about a reply, or an empty text. A refusal without words would look like a yes: `reasonOf`
 * has some for it.
 */
export function infoOf(reply: OkReply<unknown>): string
export function infoOf(reply: Reply): string | undefined
export function infoOf(said: Said): string
export function infoOf(said: Said) {
  const { data, msg = '' } = said
  if (typeof data === 'string' && data) return data
  const info = fieldOf(said, 'info')
  if (info) return String(info)
  return ['ok', 'success', 'error'].includes(msg) ? '' : msg
}

/** Why the answer is no yes, in words. */
export const reasonOf = (reply: NoReply) =>
  infoOf(reply) || (reply.msg === 'ok' && !reply.data ? '暂无数据' : '网络繁忙，请稍候重试')

/** Whether the back end asks for a login: it knows of none, or of none that still holds. */
export const needsLogin = (said: Said) => isOn(fieldOf(said, 'need_login'))

/** Whether only members may see it: the back end says so in words. */
export const isForMembers = (reply: Said) => ['请先登录', '没有权限访问'].includes(infoOf(reply))

/** Whether the back end says no to anybody who asks. Not when the answer got lost, or when a login would help. */
export const isRefusal = (reply: Reply) =>
  !isOk(reply) && !isLost(reply) && !needsLogin(reply) && !isForMembers(reply)

/**
 * Whether the back end may have done what was sent, though this is no yes: the answer got lost, or it is for a second try.
 * When a connection breaks, browsers send everything again by themselves.
 */
export const mayBeDone = (reply: Reply) => isLost(reply) || isRefusal(reply)

/** What to tell members after they have done something. A refusal always has words: else it would look like a yes. */
export const wordsOf = (reply: Reply) =>
  isOk(reply) || needsLogin(reply) ? (infoOf(reply) ?? '') : reasonOf(reply)
