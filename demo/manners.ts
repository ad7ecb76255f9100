import { type Declared, declared } from './declared'

/**
 * Sites write the same thing in different ways, and the app must read them all. So every answer of the demo is changed
 * like this: empty fields become null, what is told to the member stands in `data` here, in `data.info` there, and
 * `msg` is only "ok" where the app goes by it.
 */

const isNothing = (value: unknown) =>
  value === '' || (typeof value === 'object' && value !== null && !Object.keys(value).length)

const withNulls = (value: unknown): unknown => {
  if (isNothing(value)) return null
  if (Array.isArray(value)) return value.map(withNulls)
  if (typeof value !== 'object' || !value) return value
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, withNulls(inner)]))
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

const otherYeses = ['操作成功', 'success', '提交成功']
const yesOf = ({ yes }: Declared, { data }: Answer, turn: number): Partial<Answer> => ({
  data: turn % 2 ? data : barely(data),
  ...(yes ? {} : { msg: otherYeses[turn % 3] }),
})

/** An answer in the form in which the app gets it. `path` is in its plain form. */
export function asSitesSendIt(path: string, answer: unknown) {
  const call = declared.get(path)
  // Answers of the message server have another form.
  if (!call || !isAnswer(answer)) return withNulls(answer)
  return withNulls(answer.msg === 'ok' ? { ...answer, ...yesOf(call, answer, path.length) } : answer)
}
