import { deployAddress } from '@/api/settings'
import { openBrowser } from '@/kit/device'
import { ask } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { classifyLink } from './classifyLink'

/** Follows a link in a text; the reader decides about addresses that the site doesn't know. */
export function useOpenLink() {
  const init = useInit()
  return async (address: string) => {
    const link = classifyLink(address, { deployAddress, trusted: init.config.url_link_white })
    if (!link) return
    if ('page' in link) return push(link.page)
    const agreed =
      link.isSafe ||
      (await ask({
        title: '即将跳转到外部网站',
        content: `安全性未知，是否继续${link.href}`,
        confirmText: '继续前往',
      }))
    if (agreed) openBrowser(link.href)
  }
}
