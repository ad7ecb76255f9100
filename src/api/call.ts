import { type CacheOption, type HttpRequest, http } from './http'
import type { Reply } from './reply'

interface CallOptions<Fields> {
  /** Sent when the caller leaves them out. */
  defaults?: Partial<Fields>
  /** Sent whatever the caller gives. */
  always?: Record<string, unknown>
  /** Answers that may be served from storage for a while. */
  cache?: (fields: Fields) => CacheOption | undefined
  /** Drops the copies that this change makes stale, before it is sent and again when it is done. */
  drops?: (fields: Fields) => void
  request?: Pick<HttpRequest, 'silentLogin' | 'fixedHeaders'>
}

type Call<Data, Fields> = (
  ...fields: Record<never, never> extends Fields ? [fields?: Fields] : [fields: Fields]
) => Promise<Reply<Data>>

const caller =
  (method: 'GET' | 'POST') =>
  <Data = unknown, Fields extends object = object>(
    url: string,
    { defaults, always, cache, drops, request }: CallOptions<Fields> = {},
  ): Call<Data, Fields> =>
  async (given?: Fields) => {
    const fields = { ...defaults, ...given } as Fields
    drops?.(fields)
    const response = await http.request<Data>({
      ...request,
      url,
      method,
      data: { ...fields, ...always },
      cache: cache?.(fields),
    })
    drops?.(fields)
    return response.data
  }

/** One back-end call a line: `export const forumIndex = post<ForumRecord, { fid: Id }>('/vyapi/com/forumIndex')`. */
/* @__NO_SIDE_EFFECTS__ */
export const get = caller('GET')
/* @__NO_SIDE_EFFECTS__ */
export const post = caller('POST')
