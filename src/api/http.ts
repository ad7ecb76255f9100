import { type Method, request as send } from '@/kit/network'
import type { Reply } from './reply'
import { baseUrl, platformToken } from './settings'

export interface CacheOption {
  /** Seconds. */
  cacheTime: number
  /** Sets copies of one path apart. */
  uni?: string | number
}

export interface HttpRequest {
  url: string
  method?: Method
  data?: object
  header?: Record<string, string>
  baseUrl?: string
  cache?: CacheOption
  /** The answer's login signals are the caller's business. */
  silentLogin?: boolean
}

export interface HttpResponse<Data = unknown> {
  statusCode: number
  data: Reply<Data>
  header: Record<string, string>
}

type Further = Omit<HttpRequest, 'url' | 'data' | 'method'>

async function request<Data>({ url, method = 'GET', data, header, ...record }: HttpRequest) {
  const response = await send({
    url: (record.baseUrl ?? baseUrl) + url,
    method,
    data,
    headers: {
      'Content-Type': 'application/json;charset=UTF-8',
      'Platform-Token': platformToken,
      ...header,
    },
  })
  if (response.statusCode !== 200) throw response
  return response as HttpResponse<Data>
}

const method =
  (method: Method) =>
  <Data>(url: string, data?: object, further?: Further) =>
    request<Data>({ ...further, url, data, method })

/** The one road to the back end; resolves with the whole response, rejects on any status but 200. */
export const http = {
  request,
  get: method('GET'),
  post: method('POST'),
  put: method('PUT'),
  delete: method('DELETE'),
}
