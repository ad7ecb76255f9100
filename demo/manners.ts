import { type Declared, declared } from './declared'

/**
 * Sites write the same thing in different ways, and the app must read them all. So every answer of the demo is changed
 * like this: empty fields become null, what is told to the member stands in `data` here, in `data.info` there, and
 * wherever the app doesn't go by `code` or `msg`, they mislead.
 */

/** Words of a yes that sound like a no. They fit whatever has been done. */
const hint = '操作成功，可能无法立即显示，如有错误或需取消请联系客服'

/** The parts of the back end whose `msg` misleads, and which tell things in `info`. In the others `code` does. */
const talkative = /^(vyapi\/user|ebapi|payapi|shareapi|loot)\//

const isNothing = (value: unknown) =>
  (value ?? '') === '' || (typeof value === 'object' && !Object.keys(Object(value)).length)

const withNulls = (value: unknown): unknown => {
  if (isNothing(value)) return null
  if (Array.isArray(value)) return value.map(withNulls)
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, withNulls(inner)]))
}

let answersSigned = 0
/**
 * Where `demo/config` sets `rewrites`, the site trims and encodes the texts that it was sent, writes their lines as HTML
 * and phone numbers as numbers, and signs the addresses of its files anew in each answer.
 */
export function rewritten(answer: unknown) {
  const signature = `?sign=${++answersSigned}`
  const rewrite = (value: unknown): unknown => {
    if (Array.isArray(value)) return value.map(rewrite)
    if (typeof value === 'object' && value)
      return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, rewrite(inner)]))
    if (typeof value !== 'string') return value
    if (/^1\d{10}$/.test(value)) return Number(value)
    const text = value.trim().replace(/\/public\/[^\s"?]+\.\w+/g, file => file + signature)
    // Addresses and HTML stay as they are.
    if (/^\/|:\/\/|<\w/.test(text)) return text
    return text.replaceAll('&', '&amp;').replaceAll('"', '&quot;').replaceAll('\n', '<br />\n')
  }
  return rewrite(answer)
}

interface Answer {
  code: number
  msg: string
  data?: unknown
}
const isAnswer = (answer: unknown): answer is Answer =>
  typeof answer === 'object' && answer !== null && 'code' in answer && 'msg' in answer

/** What a record tells the member, and the rest of it. */
function wordsIn(data: unknown) {
  if (typeof data === 'string') return { words: data, rest: {} }
  const { info = '', ...rest } = { ...(data as { info?: string }) }
  return { words: String(info), rest }
}

/** What is only told stands in `info`, or is the data itself. */
const barely = (data: unknown) => {
  const { words, rest } = wordsIn(data)
  return words && isNothing(rest) ? words : data
}

/** A yes whose `code` or `msg` sounds like a no, unless the app goes by it. */
function yesOf({ yes, onlyDoes }: Declared, answer: Answer, isTalkative: boolean): Partial<Answer> {
  const data = isTalkative ? answer.data : barely(answer.data)
  if (yes === 'own') return { data }
  if (yes === 'ok') return { code: 201, data: onlyDoes && isNothing(data) ? hint : data }
  return yes === 'code' || isTalkative ? { data, msg: hint } : { data, code: 201 }
}

/** Refusals of most calls are words alone. */
function noOf({ yes, onlyDoes }: Declared, answer: Answer, isTalkative: boolean): Partial<Answer> {
  const { words, rest } = wordsIn(answer.data)
  if (yes === 'own' || !words || 'need_login' in rest) return {}
  return { code: yes === 'ok' ? 200 : onlyDoes && isTalkative ? 201 : 400, msg: words, data: rest }
}

/** An answer in the form in which the app gets it. `path` is in its plain form. */
export function asSitesSendIt(path: string, answer: unknown) {
  const call = declared.get(path)
  // Answers of the message server have another form.
  if (!call || !isAnswer(answer)) return withNulls(answer)
  const change = answer.msg === 'ok' ? yesOf : answer.msg === 'error' ? noOf : () => ({})
  return withNulls({ ...answer, ...change(call, answer, talkative.test(path)) })
}
