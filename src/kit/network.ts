export type HttpMethod = 'GET' | 'POST' | 'PUT' | 'DELETE'

export interface NetworkRequest {
  url: string
  method?: HttpMethod
  headers?: Record<string, string>
  /** In the query for GET, else as JSON. Undefined fields are left out, empty texts are sent. */
  data?: object
  /** Never takes a copy that the browser holds. */
  fresh?: boolean
}

export interface NetworkResponse {
  statusCode: number
  data: unknown
  header: Record<string, string>
}

let underWay = 0
export const isAsking = () => underWay > 0

let filesUnderWay = 0
/** Whether the member's files are being sent: a restart of the app would lose them. */
export const isSendingFiles = () => filesUnderWay > 0
export function sendingFile<Answer>(answer: Promise<Answer>) {
  filesUnderWay += 1
  return answer.finally(() => (filesUnderWay -= 1))
}

/** Answers that came, or will come, before anybody could use them. */
const early = new Map<string, Promise<NetworkResponse>>()
let isEarly = false

/** What `ask` sends at once waits some seconds for the page that it is for: the page's own request takes it. */
export function askEarly(ask: () => unknown) {
  isEarly = true
  ask()
  isEarly = false
}

/** Resolves for every status; rejects only when no answer came. */
export async function sendRequest(asked: NetworkRequest): Promise<NetworkResponse> {
  const name = JSON.stringify(asked)
  const forget = () => early.delete(name)
  const known = early.get(name)
  if (known && forget()) return known

  underWay += 1
  const answer = send(asked).finally(() => (underWay -= 1))
  if (isEarly) {
    early.set(name, answer)
    answer.then(() => setTimeout(forget, 5000), forget)
  }
  return answer
}

async function send({ url, method = 'GET', headers, data = {}, fresh }: NetworkRequest) {
  const target = new URL(url, location.href)
  if (method === 'GET')
    for (const [key, value] of Object.entries(data))
      if (value !== undefined)
        target.searchParams.set(key, typeof value === 'string' ? value : JSON.stringify(value))
  const response = await fetch(target, {
    method,
    headers,
    body: method === 'GET' ? undefined : JSON.stringify(data),
    signal: AbortSignal.timeout(100_000),
    cache: fresh ? 'no-store' : undefined,
  })
  const text = await response.text()
  return { statusCode: response.status, data: parse(text), header: Object.fromEntries(response.headers) }
}

/** The content of a JSON text; any other text as it is. */
export function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}

/** What some browsers tell about the network. */
const line = () =>
  (navigator as { connection?: { type?: string; effectiveType?: string; saveData?: boolean } }).connection

/** "none" without a network. Browsers that don't tell wifi from the rest say "unknown". */
export const networkType = () => (navigator.onLine ? (line()?.type ?? 'unknown') : 'none')

/** Whether the network is good enough to fetch the few kilobytes of a page that nobody has opened yet. */
export function canFetchPage() {
  const { effectiveType = '4g', saveData } = line() ?? {}
  return navigator.onLine && !saveData && !effectiveType.endsWith('2g')
}

/** Whether anything may be fetched ahead: the network is fast, and nobody pays for each megabyte. */
export function canFetchAhead() {
  const { type, effectiveType = '4g', saveData } = line() ?? {}
  return navigator.onLine && !saveData && type !== 'cellular' && effectiveType === '4g'
}
