import type { Address, Route } from './route'

/** The fields of an address. Nobody knows which ones a page has been opened with. */
export type Query = Partial<Record<string, string>>

/** Where the app is served. */
export const appAddress = new URL(location.href)

type Values = Record<string, { valueOf(): string | number } | undefined>

/** Every value is encoded here and decoded once when the page opens. */
const inQuery = (values: Values) =>
  Object.entries(values)
    .flatMap(([key, value]) =>
      value === undefined ? [] : [`${encodeURIComponent(key)}=${encodeURIComponent(String(value))}`],
    )
    .join('&')

/** The address of one of the app's pages. */
export function toAddress(page: `/${Route}`, values: Values = {}): Address {
  const query = inQuery(values)
  return query ? `${page}?${query}` : page
}

/** Any other address with a query. */
export const withQuery = (url: string, values: Values) => `${url}?${inQuery(values)}`

/** Reads "/packageA/x?id=1" and "packageA/x". */
export function parseAddress(address: Address): { route: Route; query: Query }
export function parseAddress(address: string): { route: string; query: Query }
export function parseAddress(address: string) {
  const mark = address.indexOf('?')
  const path = mark < 0 ? address : address.slice(0, mark)
  const query: Query = {}
  for (const pair of mark < 0 ? [] : address.slice(mark + 1).split('&')) {
    const equals = pair.indexOf('=')
    const key = decode(equals < 0 ? pair : pair.slice(0, equals))
    if (key) query[key] = equals < 0 ? '' : decode(pair.slice(equals + 1))
  }
  return { route: path.replace(/^\/+/, ''), query }
}

/** A "+" doesn't mean a space: enciphered texts contain it. A lone "%" stays as it is. */
function decode(text: string) {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
