import { openBrowser } from '@/kit/device'
import { ask } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { routerTo } from '@/store/wayfinding'
import { classifyLink } from './classifyLink'

const classified = (address: string) => classifyLink(address, useInit().config.url_link_white)

/** Whether to open an address. When the site doesn't know it, the member is asked. */
export async function mayLeaveFor(address: string) {
  const link = classified(address)
  if (!link || 'page' in link || link.isSafe) return !!link
  const content = `安全性未知，是否继续${link.href}`
  return ask({ title: '即将跳转到外部网站', content, confirmText: '继续前往' })
}

/** Follows a link in a text that anybody may have written. */
export async function openTextLink(address: string) {
  const link = classified(address)
  if (!link) return
  if ('page' in link) await routerTo({ url: link.page })
  else if (await mayLeaveFor(address)) openBrowser(link.href)
}
