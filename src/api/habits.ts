import { type Envelope, fieldOf, infoOf, isOn, needsLogin, type Reply, withUsual } from './reply'

const has200 = ({ code }: Envelope) => Number(code) === 200
const saysOk = ({ msg }: Envelope) => msg === 'ok'
/** "操作成功", but not "未成功". */
const tellsSuccess = (words: string) => /成功|success/i.test(words) && !/[未不没][有能]?成功/.test(words)
/** "没有相关订单", or no words at all; but not "没有访问权限". */
const tellsNone = (words: string) =>
  tellsSuccess(words) || (/^$|暂无|没有|^无(?!法)|[^能]为空/.test(words) && !/权|登录|成功/.test(words))

/** The signs by which the back end says yes. For all calls `code` 400, `msg` "error" and a demand for a login mean no. */
const signs = {
  ok: saysOk,
  code: has200,
  either: (said: Envelope) => saysOk(said) || has200(said),
  'not-error': () => true,
  status: (said: Envelope) => isOn(fieldOf(said, 'status')),
  /** A text may also refuse, such as "名额已满". */
  words(said: Envelope) {
    const words = said.msg || infoOf(said)
    return saysOk(said) || (has200(said) && (!words || tellsSuccess(words)))
  },
}

/** What a call goes by that has no `yes` of its own. One that asks for something usually gets it, or a refusal. */
function usualSign(path: string, onlyDoes: boolean): keyof typeof signs {
  if (/^\/?(box|loot|shareapi|vyapi\/bless)\//i.test(path)) return 'ok'
  if (!onlyDoes) return 'not-error'
  return /^\/?(ebapi|shopapi|columnapi)\//i.test(path) ? 'code' : 'words'
}

export interface Habits<Data> {
  /** How the back end says yes, where it has a habit of its own. A function can look at details, and leave it open. */
  yes?: keyof typeof signs | ((said: Envelope) => boolean | undefined)
  /**
   * The data of a yes that brings nothing, such as an empty list. Without `empty`, such an answer is no yes. In a
   * record it also stands in for missing fields: sites may leave out an empty list.
   */
  empty?: Data
}

export const isRecord = (data: unknown): data is Record<string, unknown> =>
  typeof data === 'object' && data !== null && !Array.isArray(data)
/** A refusal may come as a record of nothing but `info`. */
function isFilled(record: object | null) {
  const { info = undefined, ...rest } = { ...record }
  return info === undefined
    ? Object.keys(rest).length > 0
    : Object.values(rest).some(value => value !== undefined)
}

/** Notes on an answer whether it is a yes, by the habits that the back end has with this path. */
export function judge<Data>(
  said: Envelope & { data?: Data },
  path: string,
  habits: Habits<Data> = {},
): Reply<Data> {
  const { data } = said
  const { yes, empty } = habits
  const onlyDoes = 'empty' in habits && empty === undefined
  if (said.msg === 'error' || needsLogin(said)) return { ...said, yes: false }
  const sign = signs[typeof yes === 'string' ? yes : usualSign(path, onlyDoes)]
  const agrees =
    Number(said.code) !== 400 && ((typeof yes === 'function' ? yes(said) : undefined) ?? sign(said))

  const isThere = (found: Data | undefined): found is Data => {
    if (onlyDoes) return true
    if (Array.isArray(empty)) return Array.isArray(found)
    if (typeof found === 'object') return isFilled(found)
    // In place of a record a text tells why there is none.
    return found !== undefined && (empty === undefined ? !!yes : !isRecord(empty))
  }
  if (agrees && isThere(data))
    return {
      ...said,
      data: isRecord(data) && isRecord(empty) ? withUsual(structuredClone(empty), data) : data,
      yes: true,
    }

  const words = infoOf(said)
  const isEmpty = !onlyDoes && (typeof data !== 'object' || !isFilled(data))
  if (!isEmpty || Number(said.code) >= 500 || !tellsNone(words)) return { ...said, yes: false }
  // Some sites refuse to send an empty list.
  if (empty !== undefined) return { ...said, data: structuredClone(empty), yes: true }
  // "操作成功" doesn't say why there is nothing.
  return { ...said, msg: tellsSuccess(words) ? 'ok' : words, data: undefined, yes: false, none: true }
}
