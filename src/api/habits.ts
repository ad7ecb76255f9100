import { type Envelope, fieldOf, infoOf, isOn, needsLogin, type Reply, withUsual } from './reply'

const failure = /失败|[未不没][有能]?成功/
/** "操作成功" or "申请已提交", but not "未成功". */
const tellsSuccess = (words: string) => /成功|success|已(提交|发送)/i.test(words.replace(failure, ''))
/** "绑定失败" or "名额已满". */
const tellsRefusal = (words: string) =>
  (failure.test(words) || /已满|已存在|不足|不能|无法|错误|频繁|上限|禁言|权限|敏感词/.test(words)) &&
  !tellsSuccess(words)
/** "没有相关订单", or no words at all; but not "没有访问权限". */
const tellsNone = (words: string) =>
  /^$|暂无|没有(?!绑定|加入|开通)|^无(?!法)|[^能]为空/.test(words) && !/权|登录|成功/.test(words)

/**
 * The signs by which the back end says yes. For all calls `code` 400, `msg` "error" and a demand for a login mean no.
 * What only does something is refused by words, too, if nothing else comes: "ok" may stand beside "绑定失败".
 */
const signs = {
  ok: ({ msg }: Envelope) => msg === 'ok',
  /** Whatever it says, unless that refuses. */
  code: ({ code, msg }: Envelope) => msg === 'ok' || !(Number(code) > 400),
  status: (said: Envelope) => isOn(fieldOf(said, 'status')),
  /** Other words than "操作成功" refuse, too. */
  words(said: Envelope) {
    const words = said.msg || infoOf(said)
    return said.msg === 'ok' || (Number(said.code) === 200 && (!words || tellsSuccess(words)))
  },
}

/** What a call goes by that has no `yes` of its own. One that asks for something usually gets it, or a refusal. */
function usualSign(path: string, onlyDoes: boolean): keyof typeof signs {
  if (/^\/?(box|loot|shareapi|vyapi\/bless)\//i.test(path)) return 'ok'
  return onlyDoes && !/^\/?(ebapi|shopapi|columnapi)\//i.test(path) ? 'words' : 'code'
}

export interface Habits<Data> {
  /** How the back end says yes, where it has a habit of its own. A function can look at details, and leave it open. */
  yes?: keyof typeof signs | ((said: Envelope) => boolean | undefined)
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
/** Whether it is a list or record with something in it. One of nothing but `info` may be a refusal. */
function isFilled(data: unknown) {
  if (typeof data !== 'object') return false
  const { info = undefined, ...rest } = { ...data }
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
  const { code, msg, data } = said
  const { yes, empty, isText } = habits
  const no = { ...said, yes: false } as const
  if (msg === 'error' || needsLogin(said)) return no

  const onlyDoes = 'empty' in habits && empty === undefined
  const words = infoOf(said)
  const agrees = () => {
    if (Number(code) === 400) return false
    const sign = signs[typeof yes === 'string' ? yes : usualSign(path, onlyDoes)]
    const refuses = onlyDoes && !isFilled(data) && [msg, words].some(tellsRefusal)
    return (typeof yes === 'function' ? yes(said) : undefined) ?? (sign(said) && !refuses)
  }
  const isThere = (found: Data | undefined): found is Data => {
    if (onlyDoes) return true
    if (Array.isArray(empty)) return Array.isArray(found)
    return isFilled(found) || (!!isText && found !== undefined && typeof found !== 'object')
  }
  // Members are told the same, whether the words stand in `msg` or in place of a record.
  const isTold = onlyDoes && typeof data === 'string'
  const found = isTold ? undefined : data
  if (agrees() && isThere(found))
    return {
      ...said,
      msg: isTold ? data : msg,
      data: isRecord(found) && isRecord(empty) ? withUsual(structuredClone(empty), found) : found,
      yes: true,
    }

  // Some sites refuse to send an empty list. "操作成功" doesn't say why there is nothing, either.
  const isDone = tellsSuccess(words)
  if (onlyDoes || isFilled(data) || Number(code) > 400 || !(isDone || tellsNone(words))) return no
  return empty === undefined
    ? { ...no, msg: isDone ? 'ok' : words, data: undefined, none: true }
    : { ...said, data: structuredClone(empty), yes: true }
}
