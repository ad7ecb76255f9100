import { either, type Envelope, needsLogin, type Reply, withUsual } from './reply'

/** What says yes. Words never do: they only tell the member what has happened. */
const signs = {
  ok: ({ msg }: Envelope) => msg === 'ok',
  code: ({ code }: Envelope) => Number(code) === 200,
}

/** How an answer is read. */
export interface Habits<Data> {
  /**
   * The one sign that counts for this call, or a function where a field or an exact text decides. Without it, whatever
   * was asked for is a yes by coming, unless `code` is 400.
   */
  yes?: 'ok' | 'code' | ((said: Envelope) => boolean)
  /**
   * The data of a yes that brings nothing, such as an empty list. Without `empty`, such an answer is no yes. In a
   * record it also stands in for missing fields: sites may leave out an empty list.
   */
  empty?: Data
  /** The data may be a text or a number. Where it can't, a text is a refusal: it tells why there is no record. */
  isText?: boolean
}

export const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data)

/** PHP writes a list from which something was taken out as a record by place: `{ 0: …, 2: … }`. */
function asList<Value>(value: Value): Value
function asList(value: unknown) {
  const isByPlace = isRecord(value) && Object.keys(value).every(key => /^\d+$/.test(key))
  return isByPlace ? Object.values(value).filter(item => item !== undefined) : value
}

/** Makes lists of what `empty` says are lists. */
function withLists<Data>(data: Data, empty: unknown): Data {
  if (Array.isArray(empty)) return asList(data)
  if (!isRecord(data) || !isRecord(empty)) return data
  const lists = Object.keys(data).filter(key => Array.isArray(empty[key]))
  return { ...data, ...Object.fromEntries(lists.map(key => [key, asList(data[key])])) }
}

/** Whether anything has come. A record of nothing but `info` only has words. */
function isFilled(data: unknown, isText?: boolean) {
  if (typeof data !== 'object') return !!isText && data !== undefined
  const { info = undefined, ...rest } = { ...data }
  return info === undefined
    ? Object.keys(rest).length > 0
    : Object.values(rest).some(value => value !== undefined)
}

/** Whether there is nothing in it but empty lists, zeros and the like. */
const isHollow = (data: unknown): boolean =>
  typeof data === 'object' && data
    ? Object.values(data).every(isHollow)
    : data === undefined || Number(data) === 0

/** What is a no to every call. */
const isNo = (said: Envelope) => said.msg === 'error' || needsLogin(said)
const agrees = (said: Envelope, yes: Habits<unknown>['yes'] = either) =>
  (typeof yes === 'string' ? signs[yes] : yes)(said)

/** Whether something was done: the sign says so. Nobody waits for data, though some may come. */
export function judgeOutcome<Data>(
  said: Envelope & { data?: Data },
  { yes }: Habits<Data>,
): Reply<Data | undefined> {
  const { data } = said
  if (isNo(said) || !agrees(said, yes)) return { ...said, yes: false }
  // Members are told the same, whether the words stand in `msg` or in place of a record.
  return typeof data === 'string'
    ? { ...said, msg: data, data: undefined, yes: true }
    : { ...said, data, yes: true }
}

/**
 * Whether what was asked for has come, or an empty list. Without a sign of its own, a call goes by that alone. Words in
 * its place are a no: pages show them there.
 */
export function judgeAnswer<Data>(
  said: Envelope & { data?: Data },
  { yes, empty, isText }: Habits<Data>,
): Reply<Data> {
  const { code } = said
  const data = withLists(said.data, empty)
  const no = { ...said, yes: false } as const
  if (isNo(said)) return no

  const isThere = (data: Data | undefined): data is Data =>
    Array.isArray(empty) ? Array.isArray(data) && data.length > 0 : isFilled(data, isText)
  if ((yes ? agrees(said, yes) : Number(code) !== 400) && isThere(data)) {
    const whole = isRecord(data) && isRecord(empty) ? withUsual(structuredClone(empty), data) : data
    return { ...said, data: whole, yes: true }
  }

  if (!isHollow(data)) return no
  // `{ list: [], total: 0 }` is an empty list whatever else the answer says.
  if (empty !== undefined && (agrees(said, yes) || isFilled(data)))
    return { ...said, data: structuredClone(empty), yes: true }
  // The words of a yes don't say why there is nothing.
  return agrees(said, yes) ? { ...no, msg: 'ok', data: undefined } : no
}
