import {
  type Envelope,
  fieldOf,
  infoOf,
  isForMembers,
  isOn,
  needsLogin,
  type Reply,
  withUsual,
} from './reply'

const has200 = ({ code }: Envelope) => Number(code) === 200
const saysOk = ({ msg }: Envelope) => msg === 'ok'

/** By what the back end shows that it agrees. A demand for a login and `msg` "error" are a no for every call. */
const signs = {
  ok: saysOk,
  code: has200,
  either: (said: Envelope) => saysOk(said) || has200(said),
  'not-error': ({ code }: Envelope) => Number(code) !== 400,
  status: (said: Envelope) => isOn(fieldOf(said, 'status')),
}

export interface Habits<Data> {
  /** Without it `msg` is "ok", or `code` is 200 in the shop's path groups. A function looks at the details, too. */
  yes?: keyof typeof signs | ((said: Envelope) => boolean)
  /**
   * What a yes means that brings nothing, such as an empty list. Otherwise that is none. Of a record it says what a
   * missing part means: sites may leave out a list in which there is nothing.
   */
  empty?: Data
}

const usual = (path: string) => (/^\/?(ebapi|shopapi|columnapi)\//i.test(path) ? 'code' : 'ok')

export const isRecord = (data: unknown): data is object =>
  typeof data === 'object' && data !== null && !Array.isArray(data)
const isNothing = (data: unknown) => typeof data === 'object' && data !== null && !Object.keys(data).length
const lacks = (data: unknown) => data === undefined || isNothing(data)
const filled = <Data>(data: Data | undefined, empty: Data | undefined) =>
  isRecord(data) && isRecord(empty) ? withUsual(empty, data) : (data ?? empty)

/** Notes on an answer whether it is a yes, after the habits that the back end has with this path. */
export function judge<Data>(
  said: Envelope & { data?: Data },
  path: string,
  habits: Habits<Data> = {},
): Reply<Data> {
  const { yes = usual(path), empty } = habits
  const agrees = typeof yes === 'function' ? yes : signs[yes]
  // Some say no to whoever asks for a list in which there is nothing.
  const isEmpty = Array.isArray(empty) && Number(said.code) === 400 && !isForMembers(said) && lacks(said.data)
  const isYes = said.msg !== 'error' && !needsLogin(said) && (agrees(said) || isEmpty)
  // Sites say "none" with an empty list, too.
  const data = filled(isNothing(said.data) ? undefined : said.data, structuredClone(empty))
  const suffices = (found: Data | undefined): found is Data =>
    // A refusal may be a text in place of the list or record.
    Array.isArray(empty)
      ? Array.isArray(found)
      : isRecord(empty)
        ? typeof found === 'object'
        : found !== undefined || 'empty' in habits
  if (isYes && suffices(data)) return { ...said, data, yes: true }
  if (!isYes || data !== undefined) return { ...said, yes: false }
  // "操作成功" doesn't say why there is nothing.
  return { ...said, msg: infoOf(said).includes('成功') ? 'ok' : said.msg, yes: false, none: true }
}
