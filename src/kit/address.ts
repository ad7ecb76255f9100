export type Query = Record<string, string>

/** Where the app is served. */
export const appAddress = new URL(location.href)

/** A route with its query; every value is encoded here and decoded once when the page opens. */
export function toAddress(
  route: string,
  query: Record<string, { valueOf(): string | number } | undefined> = {},
) {
  const pairs = Object.entries(query).flatMap(([key, value]) =>
    value === undefined ? [] : [`${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`],
  )
  return pairs.length ? `${route}${route.includes('?') ? '&' : '?'}${pairs.join('&')}` : route
}

/** Reads "/packageA/x?id=1", "packageA/x" and "./x" (seen from another route). */
export function parseAddress(address: string, from = ''): { route: string; query: Query } {
  const mark = address.indexOf('?')
  const path = mark < 0 ? address : address.slice(0, mark)
  const query: Query = {}
  for (const pair of mark < 0 ? [] : address.slice(mark + 1).split('&')) {
    const equals = pair.indexOf('=')
    const key = decode(equals < 0 ? pair : pair.slice(0, equals))
    if (key) query[key] = equals < 0 ? '' : decode(pair.slice(equals + 1))
  }
  return { route: path.startsWith('.') ? resolve(path, from) : path.replace(/^\/+/, ''), query }
}

const resolve = (path: string, from: string) => new URL(path, `http://app/${from}`).pathname.slice(1)

/** A plus stays a plus: enciphered texts hold them. A lone "%" stays as it is. */
function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
