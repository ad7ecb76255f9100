export type Method = 'GET' | 'POST' | 'PUT' | 'DELETE'

export interface NetworkRequest {
  url: string
  method?: Method
  headers?: Record<string, string>
  /** In the query for GET, else as JSON. Undefined fields are left out, empty texts are sent. */
  data?: object
  /** Milliseconds. */
  timeout?: number
}

export interface NetworkResponse {
  statusCode: number
  data: unknown
  header: Record<string, string>
}

/** Resolves for every status; rejects only when no answer came. */
export async function request({
  url,
  method = 'GET',
  headers,
  data = {},
  timeout = 100_000,
}: NetworkRequest): Promise<NetworkResponse> {
  const target = new URL(url, location.href)
  if (method === 'GET')
    for (const [key, value] of Object.entries(data))
      if (value !== undefined) target.searchParams.set(key, String(value))
  const response = await fetch(target, {
    method,
    headers,
    body: method === 'GET' ? undefined : JSON.stringify(data),
    signal: AbortSignal.timeout(timeout),
  })
  const text = await response.text()
  return { statusCode: response.status, data: parse(text), header: Object.fromEntries(response.headers) }
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
