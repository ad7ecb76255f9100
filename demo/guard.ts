import { type Call, Refusal, refuse } from './call'
import { declared } from './declared'
import { perSite } from './site'

/** Each guarded call needs a fresh token, which is good for one call. */
export const csrfTokens = perSite(() => new Set<string>())

/** The README names them to operators: what they take, give or order must never be counted twice. */
export const takenOnce = new Set([
  ...[...declared].flatMap(([path, { once }]) => (once ? path : [])),
  'vyapi/answer/sendquestion',
])

interface Taken {
  /** The call as it came, with everything by which one differs from the next. */
  call: string
  answer: Promise<unknown>
  isAnswered?: boolean
}
/** What each phone has sent last, by its login. */
const takenFrom = perSite(() => new Map<string, Taken[]>())

/**
 * Answers a call, if it has the token that it needs. When a connection breaks, browsers send a call again by themselves,
 * at once and unchanged: what may be taken only once gets the first answer again. Whoever wants the same thing twice
 * has heard the first answer, and their phone has asked for something else since.
 */
export function answerGuarded(
  { site, fields, request: { headers } }: Call,
  path: string,
  answer: () => unknown,
) {
  const phone = `${headers.get('Access-Token')} ${headers.get('app-token')}`
  const token = headers.get('X-CSRF-TOKEN') ?? ''
  const call = JSON.stringify([path, fields, token])
  const earlier = takenFrom(site).get(phone) ?? []
  const same = earlier.find(taken => taken.call === call)
  if (same) return same.answer

  const open = earlier.filter(({ isAnswered }) => !isAnswered)
  takenFrom(site).set(phone, open)
  if (declared.get(path)?.csrf && !csrfTokens(site).delete(token))
    throw new Refusal(refuse('页面已过期，请重试'))
  if (!takenOnce.has(path)) return answer()
  const taken: Taken = { call, answer: (async () => answer())().finally(() => (taken.isAnswered = true)) }
  open.push(taken)
  return taken.answer
}
