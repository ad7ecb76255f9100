import type { AppVersion } from '@/api/site'
import { openBrowser } from '@/kit/device'
import { toast } from '@/kit/dialogs'

type Sources = Pick<AppVersion, 'platform' | 'ios_url' | 'url'>

export const downloadAddress = ({ platform, ios_url, url }: Sources) =>
  Number(platform) === 1 ? ios_url : url

/**
 * Opens the address to download the app. Ask for the version beforehand: phones block a window that opens only
 * after an answer.
 */
export function openDownload(sources: Sources) {
  const address = downloadAddress(sources)
  if (address) openBrowser(address)
  else toast('暂无下载地址')
}
