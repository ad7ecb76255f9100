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
   * record it also stands in for missing fields: sites may leave out an empty list. `undefined`: the call only does
   * something, and nobody waits for data.
   */
  empty?: Data
  /** The data may be a text or a number. Where it can't, a text is a refusal: it tells why there is no record. */
  isText?: boolean
}

export const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data)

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

/**
 * Notes on an answer whether it is a yes:
 * - `msg` "error" and a demand for a login are a no to every call.
 * - A call with a `yes` goes by that, and one that only does something by either sign.
 * - Whoever asks for something gets it with a yes, or an empty list. Words in its place are a no: pages show them there.
 */
export function judge<Data>(said: Envelope & { data?: Data }, habits: Habits<Data> = {}): Reply<Data> {
  const { yes, empty, isText } = habits
  const { code, msg, data } = said
  const no = { ...said, yes: false } as const
  if (msg === 'error' || needsLogin(said)) return no

  const agrees = (typeof yes === 'string' ? signs[yes] : (yes ?? either))(said)
  const onlyDoes = 'empty' in habits && empty === undefined
  const isThere = (found: Data | undefined): found is Data =>
    onlyDoes || (Array.isArray(empty) ? Array.isArray(found) && found.length > 0 : isFilled(found, isText))
  // Members are told the same, whether the words stand in `msg` or in place of a record.
  const isTold = onlyDoes && typeof data === 'string'
  const found = isTold ? undefined : data
  if ((yes || onlyDoes ? agrees : Number(code) !== 400) && isThere(found))
    return {
      ...said,
      msg: isTold ? data : msg,
      data: isRecord(found) && isRecord(empty) ? withUsual(structuredClone(empty), found) : found,
      yes: true,
    }

  if (onlyDoes || !isHollow(data)) return no
  // `{ list: [], total: 0 }` is an empty list whatever else the answer says.
  if (empty !== undefined && (agrees || isFilled(data)))
    return { ...said, data: structuredClone(empty), yes: true }
  // The words of a yes don't say why there is nothing.
  return agrees ? { ...no, msg: 'ok', data: undefined } : no
}
