import { type Habits, judge } from './habits'
import { type CacheOption, type HttpRequest, http } from './http'
import { type Id, isOk, lostReply, type Reply } from './reply'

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

interface CallOptions<Fields, Data> extends Habits<Data> {
  /** Puts into the record the id that it was asked for with: some answers leave it out. */
  complete?: (data: Data, fields: Fields) => Data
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

type Call<Fields, Data> = (
  ...fields: Record<never, never> extends Fields ? [fields?: Fields] : [fields: Fields]
) => Promise<Reply<Data>>

const caller =
  <Fields extends object, Data>(
    method: 'GET' | 'POST',
    url: string,
    options: CallOptions<Fields, Data> = {},
  ): Call<Fields, Data> =>
  async (given?: Fields) => {
    const { complete, defaults, always, cache, drops, request } = options
    const known = Object.entries(given ?? {}).filter(([, value]) => value !== undefined)
    const fields = { ...defaults, ...Object.fromEntries(known) } as Fields
    // Again afterwards: a list that was read meanwhile is stored without the change.
    drops?.(fields)
    try {
      const data = { ...fields, ...always }
      const answer = await http.request<Data>({ ...request, url, method, data, cache: cache?.(fields) })
      const reply = judge(answer.data, url, options)
      return complete && isOk(reply) ? { ...reply, data: complete(reply.data, fields) } : reply
    } catch (problem) {
      console.warn(url, problem)
      return lostReply
    } finally {
      drops?.(fields)
    }
  }

/** For a record with an `id` of its own. */
export const withId = <Data extends { id: Id }>(record: Data, { id }: { id: Id }): Data => ({
  ...record,
  id: record.id ?? id,
})

/** A habit of many lists: one that is there is a yes, whatever else the answer says, and a missing one is empty. */
export const list = { yes: 'not-error' as const, empty: [] }

/** One back-end call a line: `export const forumIndex = post<{ fid: Id }, ForumIndex>('/vyapi/com/forumIndex')`. */
/* @__NO_SIDE_EFFECTS__ */
export function get<Fields extends object = Nothing, Data = unknown>(
  url: string,
  options?: CallOptions<Fields, Data>,
) {
  return caller<Fields, Data>('GET', url, options)
}

/* @__NO_SIDE_EFFECTS__ */
export function post<Fields extends object = Nothing, Data = unknown>(
  url: string,
  options?: CallOptions<Fields, Data>,
) {
  return caller<Fields, Data>('POST', url, options)
}

/** A call that only does something: its yes may bring nothing. */
/* @__NO_SIDE_EFFECTS__ */
export function send<Fields extends object = Nothing, Data = unknown>(
  url: string,
  { method = 'POST', ...options }: CallOptions<Fields, Data | undefined> & { method?: 'GET' | 'POST' } = {},
) {
  return caller<Fields, Data | undefined>(method, url, { ...options, empty: undefined })
}
