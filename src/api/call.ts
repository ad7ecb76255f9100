import { type CacheOption, type HttpRequest, http } from './http'
import { lostReply, needsLogin, type Reply } from './reply'

/** The fields of a call that sends none. */
export type Nothing = Record<string, never>

/** Lists come in pages, counted from 1; some calls say `row`, others `limit`. */
export interface Rows {
  page?: number
  row?: number
}
export interface Limits {
  page?: number
  limit?: number
}

/**
 * How the back end says yes: with `msg` "ok", with `code` 200, with one of the two, or with anything but `msg` "error".
 * A demand for a login and `msg` "error" are a no for every call.
 */
type Yes = 'ok' | 'code' | 'either' | 'not-error'

interface CallOptions<Fields, Data> {
  /** The shop's path groups have `code` 200, all others `msg` "ok". A function looks at the answer's details, too. */
  yes?: Yes | ((reply: Reply<Data>) => boolean)
  /** Sent when the caller leaves them out. */
  defaults?: Partial<Fields>
  /** Sent whatever the caller gives. */
  always?: Record<string, unknown>
  /** Answers that may be served from storage for a while. */
  cache?: (fields: Fields) => CacheOption | undefined
  /** Drops the copies that this change makes stale. */
  drops?: (fields: Fields) => void
  request?: Pick<HttpRequest, 'silentLogin' | 'fixedHeaders'>
}

const isCode200 = ({ code }: Reply) => Number(code) === 200
const signs: Record<Yes, (reply: Reply) => boolean> = {
  ok: ({ msg }) => msg === 'ok',
  code: isCode200,
  either: reply => reply.msg === 'ok' || isCode200(reply),
  'not-error': () => true,
}

const usualYes = (url: string): Yes => (/^\/?(ebapi|shopapi|columnapi)\//i.test(url) ? 'code' : 'ok')

type Call<Fields, Data> = (
  ...fields: Record<never, never> extends Fields ? [fields?: Fields] : [fields: Fields]
) => Promise<Reply<Data>>

const caller =
  <Fields extends object, Data>(
    method: 'GET' | 'POST',
    url: string,
    brings: boolean,
    { defaults, always, cache, drops, request, yes = usualYes(url) }: CallOptions<Fields, Data> = {},
  ): Call<Fields, Data> =>
  async (given?: Fields) => {
    const known = Object.entries(given ?? {}).filter(([, value]) => value !== undefined)
    const fields = { ...defaults, ...Object.fromEntries(known) } as Fields
    // Again afterwards: a list that was read meanwhile is stored without the change.
    drops?.(fields)
    try {
      const data = { ...fields, ...always }
      const sent = http.request<Data>({ ...request, url, method, data, cache: cache?.(fields) })
      const reply = (await sent).data
      const sign = typeof yes === 'function' ? yes : signs[yes]
      const saysYes = reply.msg !== 'error' && !needsLogin(reply) && sign(reply)
      return { ...reply, yes: saysYes && (!brings || reply.data !== undefined) }
    } catch (problem) {
      console.warn(url, problem)
      return lostReply
    } finally {
      drops?.(fields)
    }
  }

/**
 * One back-end call a line: `export const forumIndex = post<{ fid: Id }, ForumIndex>('/vyapi/com/forumIndex')`.
 * Without what was asked for, a yes is none.
 */
/* @__NO_SIDE_EFFECTS__ */
export function get<Fields extends object = Nothing, Data = unknown>(
  url: string,
  options?: CallOptions<Fields, Data>,
) {
  return caller<Fields, Data>('GET', url, true, options)
}

/* @__NO_SIDE_EFFECTS__ */
export function post<Fields extends object = Nothing, Data = unknown>(
  url: string,
  options?: CallOptions<Fields, Data>,
) {
  return caller<Fields, Data>('POST', url, true, options)
}

/** A call that only does something. Its yes may come without `data`. */
/* @__NO_SIDE_EFFECTS__ */
export function send<Fields extends object = Nothing, Data = unknown>(
  url: string,
  { method = 'POST', ...options }: CallOptions<Fields, Data | undefined> & { method?: 'GET' | 'POST' } = {},
) {
  return caller<Fields, Data | undefined>(method, url, false, options)
}
