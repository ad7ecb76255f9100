import { type CacheOption, type HttpRequest, http } from './http'
import type { Reply } from './reply'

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

interface CallOptions<Fields> {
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
    { defaults, always, cache, drops, request }: CallOptions<Fields> = {},
  ): Call<Fields, Data> =>
  async (given?: Fields) => {
    const known = Object.entries(given ?? {}).filter(([, value]) => value !== undefined)
    const fields = { ...defaults, ...Object.fromEntries(known) } as Fields
    // Again afterwards: a list that was read meanwhile is stored without the change.
    drops?.(fields)
    try {
      const data = { ...fields, ...always }
      return (await http.request<Data>({ ...request, url, method, data, cache: cache?.(fields) })).data
    } finally {
      drops?.(fields)
    }
  }

/** One back-end call a line: `export const forumIndex = post<{ fid: Id }, ForumIndex>('/vyapi/com/forumIndex')`. */
/* @__NO_SIDE_EFFECTS__ */
export function get<Fields extends object = Nothing, Data = unknown>(
  url: string,
  options?: CallOptions<Fields>,
) {
  return caller<Fields, Data>('GET', url, options)
}

/* @__NO_SIDE_EFFECTS__ */
export function post<Fields extends object = Nothing, Data = unknown>(
  url: string,
  options?: CallOptions<Fields>,
) {
  return caller<Fields, Data>('POST', url, options)
}
