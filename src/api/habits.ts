import { type Envelope, fieldOf, infoOf, isOn, needsLogin, type Reply, withUsual } from './reply'

const has200 = ({ code }: Envelope) => Number(code) === 200
const saysOk = ({ msg }: Envelope) => msg === 'ok'

/** The signs by which the back end says yes. For all calls, `msg` "error" and a demand for a login mean no. */
const signs = {
  ok: saysOk,
  code: has200,
  either: (said: Envelope) => saysOk(said) || has200(said),
  'not-error': ({ code }: Envelope) => Number(code) !== 400,
  status: (said: Envelope) => isOn(fieldOf(said, 'status')),
}

export interface Habits<Data> {
  /** How the back end says yes; a function can look at details. Usually by `msg` "ok", in the shops by `code` 200. */
  yes?: keyof typeof signs | ((said: Envelope) => boolean)
  /**
   * The data of a yes that brings nothing, such as an empty list. Without `empty`, such an answer is no yes. In a
   * record it also stands in for missing fields: sites may leave out an empty list.
   */
  empty?: Data
}

const usual = (path: string) => (/^\/?(ebapi|shopapi|columnapi)\//i.test(path) ? 'code' : 'ok')

export const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data)
const isNothing = (data: unknown) => typeof data === 'object' && data !== null && !Object.keys(data).length
const lacks = (data: unknown) => data === undefined || isNothing(data)
/** "没有相关订单", or no words at all; but not "请稍后再试". */
const saysNone = (said: Envelope) => /^$|成功|暂无|没有(?!权)|^无(?![权法])/.test(infoOf(said))
const filled = <Data>(data: Data | undefined, empty: Data | undefined) =>
  isRecord(data) && isRecord(empty) ? withUsual(empty, data) : (data ?? empty)

/** Notes on an answer whether it is a yes, by the habits that the back end has with this path. */
export function judge<Data>(
  said: Envelope & { data?: Data },
  path: string,
  habits: Habits<Data> = {},
): Reply<Data> {
  const { yes = usual(path), empty } = habits
  const agrees = typeof yes === 'function' ? yes : signs[yes]
  // Some sites refuse to send an empty list.
  const isEmpty = Array.isArray(empty) && Number(said.code) === 400 && lacks(said.data) && saysNone(said)
  const saysNo = said.msg === 'error' || needsLogin(said)
  const isYes = !saysNo && (agrees(said) || isEmpty)
  if (import.meta.env.DEV && !habits.yes && !saysNo && !isYes && has200(said))
    console.warn(`${path} answers with code 200, but is taken for a refusal: its call may need a "yes".`)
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
