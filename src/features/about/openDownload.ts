import type { AppVersion } from '@/api/commonapi'
import { openBrowser } from '@/kit/device'
import { toast } from '@/kit/dialogs'

/**
 * Leads to where the phone gets the app. Ask for the version beforehand: phones block a window that opens only
 * after an answer.
 */
export function openDownload({ platform, ios_url, url }: Pick<AppVersion, 'platform' | 'ios_url' | 'url'>) {
  const address = Number(platform) === 1 ? ios_url : url
  if (address) openBrowser(address)
  else toast('暂无下载地址')
}
