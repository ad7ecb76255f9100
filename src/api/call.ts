import { MemberGone } from '@/kit/members'
import { tellsAll } from './asked'
import { type Habits, judgeAnswer, judgeOutcome } from './habits'
import { type CacheOption, copyOf, type HttpRequest, request as ask, type Path } from './http'
import {
  type Id,
  isOk,
  isRefusal,
  lostReply,
  type Outcome,
  type RawNumber,
  type Reply,
  withUsual,
} from './reply'

/** The fields of a call that sends none. */
export type Nothing = Record<string, never>

/** Lists come in pages, counted from 1; some calls say `row`, others `limit`. */
export interface Rows {
  page?: number
  row?: number
}
export interface Limits {
  page?: number
  limit?: number
}

interface CallOptions<Fields, Data> extends Habits<Data> {
  /** What makes its answer a yes. */
  judge?: typeof judgeAnswer<Data>
  /** Mends the data of a yes: adds the id that was asked for, where it is left out, or drops broken entries. */
  complete?: (data: Data, fields: Fields) => Data
  /** Sent when the caller leaves them out. */
  defaults?: Partial<Fields>
  /** Sent whatever the caller gives. */
  always?: Record<string, unknown>
  /** Forgets the stored answers that this change makes stale. */
  drops?: (fields: Fields) => void
  /** The back end takes the call only with a token of its own. Without one it isn't sent. */
  csrf?: boolean
  /** It does something, though it is asked for what it brings, too: a refusal may mean that the page shows old things. */
  does?: true
  request?: Pick<HttpRequest, 'silentLogin' | 'forAll' | 'withoutDevice'>
  /** What members are told when no answer comes, if it may be done and can't be done twice. */
  lost?: string
}

type Method = 'GET' | 'POST'
type Lifetime<Fields> = (fields: Fields) => CacheOption | undefined

/** A field that the call doesn't know is a mistake, also where the fields are put together elsewhere. */
type Only<Given, Fields> = [keyof Fields] extends [never]
  ? Given
  : Given & { [Unknown in Exclude<keyof Given, keyof Fields>]: never }
type With<Fields, Result> = <Given extends Fields>(
  ...fields: Record<never, never> extends Fields
    ? [fields?: Only<Given, Fields>]
    : [fields: Only<Given, Fields>]
) => Result
type Call<Fields, Data> = With<Fields, Promise<Reply<Data>>>

/** Who hears of what was refused: `store/events.ts`, which needs the app's pages. Asked before a call goes out. */
export const refusals = { watch: () => () => {} }

const caller =
  <Fields extends object, Data>(
    method: Method,
    url: Path,
    options: CallOptions<Fields, Data> = {},
    cache?: Lifetime<Fields>,
  ): Call<Fields, Data> =>
  async (given?: Fields) => {
    const {
      judge = judgeAnswer,
      complete,
      defaults,
      always,
      drops,
      csrf,
      does,
      request,
      lost = lostReply.msg,
    } = options
    const fields = withUsual(defaults ?? {}, given)
    // Again afterwards: a list that was read meanwhile is stored without the change.
    drops?.(fields)
    const refused = does && refusals.watch()
    try {
      const data = { ...fields, ...always }
      const copy = cache?.(fields)
      const answer = await ask<Data>({ ...request, url, method, data, csrf, does, cache: copy })
      const reply = judge(answer.data, options)
      // A refusal may be over in a moment.
      if (copy && !isOk(reply)) copyOf(url, copy).remove()
      if (refused && isRefusal(reply)) refused()
      return complete && isOk(reply) ? { ...reply, data: complete(reply.data, fields) } : reply
    } catch (problem) {
      if (problem instanceof MemberGone) throw problem
      console.warn(url, problem)
      return { ...lostReply, msg: lost }
    } finally {
      drops?.(fields)
    }
  }

/** Gives a record the id by which it was asked for, if it has none. */
export const withId = <Data extends { id: Id }>(record: Data, { id }: { id: Id }): Data => ({
  ...record,
  id: record.id ?? id,
  [tellsAll]: true,
})

/** For lists: a missing one is empty. */
export const list = { empty: [] }
/** The same where only "ok" says yes. */
export const okList = { ...list, yes: 'ok' } as const

/**
 * Lists, records around a list, and records whose fields may all be missing can be empty without being missing: their
 * calls have to say with `empty` what an empty one looks like. Those that bring a text or number have to say so, too.
 */
type MayBeEmpty<Data> = [Data] extends [readonly unknown[] | { list: unknown[] } | { data: unknown[] }]
  ? true
  : Record<never, never> extends Data
    ? true
    : false
type Options<Fields, Data> = [Data] extends [RawNumber]
  ? [options: CallOptions<Fields, Data> & { isText: true }]
  : MayBeEmpty<Data> extends true
    ? [options: CallOptions<Fields, Data> & { empty: Data }]
    : [options?: CallOptions<Fields, Data>]

/** One back-end call a line: `export const forumIndex = post<{ fid: Id }, ForumIndex>('/vyapi/com/forumIndex')`. */
/* @__NO_SIDE_EFFECTS__ */
export function get<Fields extends object = Nothing, Data = unknown>(
  url: Path,
  ...optionsWithEmpty: Options<Fields, Data>
) {
  return caller<Fields, Data>('GET', url, ...optionsWithEmpty)
}

/* @__NO_SIDE_EFFECTS__ */
export function post<Fields extends object = Nothing, Data = unknown>(
  url: Path,
  ...optionsWithEmpty: Options<Fields, Data>
) {
  return caller<Fields, Data>('POST', url, ...optionsWithEmpty)
}

/** A call that only does something: its yes may bring nothing. */
/* @__NO_SIDE_EFFECTS__ */
export function send<Fields extends object = Nothing, Data = unknown>(
  url: Path,
  { method = 'POST', ...options }: CallOptions<Fields, Data | undefined> & { method?: Method } = {},
): With<Fields, Promise<Outcome<Data | undefined>>> {
  return caller<Fields, Data | undefined>(method, url, { ...options, judge: judgeOutcome, does: true })
}

type Guard = 'tryChange' | 'orderOnce' | 'doOnce' | 'sendChanges'
type AnyCall = (fields: never) => unknown
/**
 * A call that only its guard can make. The guard hands over what opens it:
 * `tryChange(name, { call: (on, open) => open(follow)({ uid }), … })`.
 */
interface OnlyIn<By extends Guard, Opened extends AnyCall> {
  (mistake: `only ${By} makes this call, by open(call)(fields)`): ReturnType<Opened>
  guard: By
  opened: Opened
}
export type Open<By extends Guard> = <Opened extends AnyCall>(call: OnlyIn<By, Opened>) => Opened
const guarded = <By extends Guard, Opened extends AnyCall>(guard: By, opened: Opened): OnlyIn<By, Opened> =>
  Object.assign(
    (mistake: string): never => {
      throw new Error(mistake)
    },
    { guard, opened },
  )

/** Switches something on or off, such as a like. By itself, a double tap would count twice. */
/* @__NO_SIDE_EFFECTS__ */
export function change<Fields extends object = Nothing, Data = unknown>(
  ...call: Parameters<typeof send<Fields, Data>>
) {
  return guarded('tryChange', send<Fields, Data>(...call))
}

/** Does what can't be taken back, such as a withdrawal. By itself, a lost answer would make members do it twice. */
/* @__NO_SIDE_EFFECTS__ */
export function once<Fields extends object = Nothing, Data = unknown>(
  ...call: Parameters<typeof send<Fields, Data>>
) {
  return guarded('doOnce', send<Fields, Data>(...call))
}

/** Replaces a record. By itself, a form that opened a while ago would take back what has changed elsewhere since. */
/* @__NO_SIDE_EFFECTS__ */
export function edit<Fields extends object = Nothing, Data = unknown>(
  ...call: Parameters<typeof send<Fields, Data>>
) {
  return guarded('sendChanges', send<Fields, Data>(...call))
}

/** Makes an order to pay. By itself, a double tap would make two. */
/* @__NO_SIDE_EFFECTS__ */
export function order<Fields extends object, Data>(...[url, options]: Parameters<typeof post<Fields, Data>>) {
  return guarded('orderOnce', caller<Fields, Data>('POST', url, { ...options, does: true }))
}

/** A call whose answer the phone keeps for a while, to give it to whoever asks again. */
/* @__NO_SIDE_EFFECTS__ */
export function stored<Fields extends object = Nothing, Data = unknown>(
  url: Path,
  {
    method = 'POST',
    cache,
    ...options
  }: CallOptions<Fields, Data> & { method?: Method; cache: Lifetime<Fields> },
) {
  const forget: With<Fields, void> = (given?: Fields) =>
    copyOf(url, cache(withUsual(options.defaults ?? {}, given)) ?? {}).remove()
  return Object.assign(caller(method, url, options, cache), { forget })
}
