import { deployAddress } from '@/api/settings'
import type { Address } from '@/kit/route'
import { pageAt } from '@/store/wayfinding'

/**
 * Where a link in a text leads: to a page of the app, to an address that the site's operator trusts, or to somewhere
 * unknown. The site's own host isn't safe as such: it may serve files that members have uploaded.
 */
export function classifyLink(
  link: string,
  trusted: string[],
): { page: Address } | { href: string; isSafe: boolean } | undefined {
  const page = pageAt(link)
  if (page) return { page }
  // A place in the text itself leads nowhere.
  if (!link || link.startsWith('#') || !URL.canParse(link, deployAddress)) return undefined
  const { protocol, href } = new URL(link, deployAddress)
  return /^https?:$/.test(protocol) ? { href, isSafe: trusted.includes(link) } : undefined
}
