import { type HttpMethod, type NetworkResponse, sendRequest } from '@/kit/network'
import { phoneItem } from '@/kit/storage'
import { askedAt, nextTime } from './asked'
import { withoutWriter } from './nameless'
import type { Envelope } from './reply'
import { baseUrl } from './settings'
import { noteSiteTime } from './siteClock'
import { forAsker, getUserId, guestHeaders, loginToken, tokenHeaders, watchMember } from './session'

export interface CacheOption {
  /** Seconds. */
  cacheTime: number
  /** Tells the stored answers of one path apart. */
  uni?: string | number
}

export type Path = `${string}/${string}`
export interface HttpRequest {
  url: Path
  method?: HttpMethod
  data?: object
  cache?: CacheOption
  /** The back end takes it only with a token that is good for one call. */
  csrf?: boolean
  /** When the answer asks for a login, nobody is told: the caller sees to it. */
  silentLogin?: boolean
  /** The answer is the same for everybody. Any other is lost once somebody else is logged in. */
  forAll?: boolean
  /**
   * The answer tells what has become of something. A guest hears it after a login, too; once a member has logged out,
   * nobody does.
   */
  does?: boolean
  /** Leaves out the header that names an iOS guest's device. */
  withoutDevice?: boolean
}

interface HttpResponse<Data = unknown> {
  statusCode: number
  data: Envelope & { data?: Data }
  header: Record<string, string>
}

/** The answer of a path, as the phone keeps it. */
export const copyOf = <Response>(path: Path, { uni }: Pick<CacheOption, 'uni'>) =>
  phoneItem<Response>(`${baseUrl}${path}${uni || ''}`)

async function csrfGetToken() {
  const { data: said } = await request<{ csrf_token?: string }>({
    url: '/vyapi/csrf/getToken',
    method: 'POST',
    does: true,
  })
  if (!said.data?.csrf_token) throw new Error('No token for a guarded call')
  return said.data.csrf_token
}

/** What looks after the login at each call: `loginWatch.ts`, which needs the app's pages. */
export const guard = {
  endExpiredLogin() {},
  watchLogin: () => (_reply: Envelope) => {},
}

/** Sends every call to the back end. Resolves with the whole response, rejects when no good HTTP answer came. */
export async function request<Data>({
  url: path,
  method = 'GET',
  data,
  cache,
  csrf,
  ...options
}: HttpRequest): Promise<HttpResponse<Data>> {
  const csrfToken = csrf && (await csrfGetToken())
  const url = baseUrl + path
  const headers = {
    'Content-Type': 'application/json;charset=UTF-8',
    ...tokenHeaders(url, 'undefined'),
    ...(options.withoutDevice ? {} : guestHeaders(url)),
    ...(csrfToken ? { 'X-CSRF-TOKEN': csrfToken } : {}),
  }
  const member = loginToken.get()
  guard.endExpiredLogin()
  const isSame = watchMember()

  const copy = cache && copyOf<HttpResponse<Data>>(path, cache)
  const stored = copy?.get()
  if (stored) return stored

  const checkLogin = guard.watchLogin()
  const asked = nextTime()
  const ask = () => sendRequest({ url, method, data, headers })
  const response = await (options.does ? forAsker(ask) : ask())
  noteSiteTime(response.header.date)
  if (!hasReply<Data>(response)) throw response
  const isForReader = options.forAll || isSame() || (options.does && getUserId())
  if (!isForReader) throw new Error('Somebody else has asked')
  response.data = inOneForm(response.data, asked)
  if (!options.silentLogin) checkLogin(response.data)
  // No member may get another one's answer.
  if (member === loginToken.get()) copy?.set(response, cache?.cacheTime)
  return response
}

/** True for the back end's own answers; a gateway's page is none, whatever its status says. */
export const hasReply = <Data>(
  response: Pick<NetworkResponse, 'statusCode' | 'data'>,
): response is HttpResponse<Data> =>
  response.statusCode === 200 && typeof response.data === 'object' && response.data !== null

/** Whether a text is an id or a kind that can be made a number. Longer numbers would lose their last digits. */
const isNumber = (key: string, value: unknown) =>
  /^(id|uid|fid|tid|_?type)$/.test(key) && typeof value === 'string' && /^(0|-?[1-9]\d{0,14})$/.test(value)

/** Whether a field is empty, in any way in which sites write that. Posts without a cover say 0. */
const isMissing = (key: string, value: unknown) =>
  value === null || value === '' || (key === 'cover' && String(value) === '0')

/** Pictures may come as a JSON text: a list, or a record with a key for each; without any, an empty text. */
function readPictures(key: string, value: unknown) {
  if (!key.startsWith('image') || typeof value !== 'string' || !/^[[{"]/.test(value)) return value
  try {
    const pictures: unknown = JSON.parse(value)
    return typeof pictures === 'object' ? Object.values(pictures ?? {}) : undefined
  } catch {
    return undefined
  }
}

/**
 * Sites write the same thing in different ways, and this makes them one. Empty texts and null become `undefined`, and
 * are left out of lists; ids and kinds that are numbers never stay texts. An empty field keeps its key, so that it also
 * empties the field of an older record. Of a nameless writer nothing is left that a page could show. Each record knows when
 * the back end was `asked` for it.
 */
export function inOneForm<Value>(value: Value, asked?: number): Value
export function inOneForm(value: unknown, asked?: number): unknown {
  if (Array.isArray(value))
    return value.filter(item => (item ?? '') !== '').map(item => inOneForm(item, asked))
  if (typeof value !== 'object' || !value) return value
  const record = Object.fromEntries(
    Object.entries(value).map(([key, inner]) => [
      key,
      isMissing(key, inner)
        ? undefined
        : isNumber(key, inner)
          ? Number(inner)
          : inOneForm(readPictures(key, inner), asked),
    ]),
  )
  if (asked) Reflect.set(record, askedAt, asked)
  return withoutWriter(record)
}
