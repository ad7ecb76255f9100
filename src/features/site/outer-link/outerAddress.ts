import type { Query } from '@/kit/address'

/**
 * The outside address that opened the page. Written unencoded, as links of the site's operator are, its own query
 * has become part of the page's. Only web addresses are shown.
 */
export function outerAddress({ url = '', ...rest }: Query): string | undefined {
  const pairs = Object.entries(rest).map(([key, value]) => `&${key}=${encodeURIComponent(value)}`)
  const address = url + pairs.join('')
  return /^https?:\/\/[^/]/i.test(address) && URL.canParse(address) ? address : undefined
}
