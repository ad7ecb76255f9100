/*
 * Sends a link to a page of the app or, once `mayLeaveFor` agrees, to the browser; an address that
 * `classified` can't place does nothing.
 */
import { classified, mayLeaveFor } from '@/features/site/outer-link'
import { openBrowser } from '@/kit/device'
import { push } from '@/kit/navigation'

/** Follows a link in a text. */
export async function openTextLink(address: string) {
  const link = classified(address)
  if (!link) return
  if ('page' in link) await push(link.page)
  else if (await mayLeaveFor(address)) openBrowser(link.href)
}
