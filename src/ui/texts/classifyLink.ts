import { toAddress } from '@/kit/address'
import type { Address } from '@/kit/route'

const postPage = 'packageA/post-page/post-page'

interface Site {
  /** Where shared links to the site begin, up to "#/". */
  deployAddress: string
  /** Addresses that the site's operator trusts. */
  trusted: string[]
}

/** Where a link in a text leads: to another post, to an address that is safe to open, or to somewhere unknown. */
export function classifyLink(
  link: string,
  { deployAddress, trusted }: Site,
): { page: Address } | { href: string; isSafe: boolean } | undefined {
  let url: URL
  try {
    url = new URL(link, deployAddress)
  } catch {
    return undefined
  }
  if (!/^https?:$/.test(url.protocol)) return undefined
  const { href } = url
  if (href.startsWith(deployAddress + postPage)) {
    const query = new URLSearchParams(href.slice(href.lastIndexOf('?') + 1))
    const id = (name: string) => query.get(name)?.match(/^\d+$/)?.[0]
    return { page: toAddress(`/${postPage}`, { id: id('id'), activityId: id('activityId') }) }
  }
  const app = new URL(deployAddress)
  // The same host may serve files that members have uploaded.
  const isApp = url.origin === app.origin && url.pathname === app.pathname
  return { href, isSafe: isApp || trusted.includes(link) }
}
