import { deployAddress } from '@/api/settings'
import { ask } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { classifyLink } from './classifyLink'

export const classified = (address: string) =>
  classifyLink(address, { deployAddress, trusted: useInit().config.url_link_white })

/** The visitor decides about addresses that the site doesn't know. */
export async function mayLeaveFor(address: string) {
  const link = classified(address)
  if (!link || 'page' in link || link.isSafe) return !!link
  const content = `安全性未知，是否继续${link.href}`
  return ask({ title: '即将跳转到外部网站', content, confirmText: '继续前往' })
}
