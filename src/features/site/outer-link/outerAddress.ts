import type { Query } from '@/kit/address'

/**
 * The outside address in the query of the page. The site's operators write it unencoded, so its own query has become
 * part of the page's. Only web addresses are shown.
 */
export function outerAddress({ url = '', ...rest }: Query): string | undefined {
  const pairs = Object.entries(rest).map(([key, value = '']) => `&${key}=${encodeURIComponent(value)}`)
  const address = url + pairs.join('')
  return /^https?:\/\/[^/]/i.test(address) && URL.canParse(address) ? address : undefined
}
