import '@/kit/olderBrowsers'
import { channelIds, getChannelDataList, pageIndex } from '@/api/channels'
import { threadInfo } from '@/api/posts'
import { loginToken } from '@/api/session'
import { appAddress, parseAddress } from '@/kit/address'
import { askEarly } from '@/kit/network'
import { storageKeys } from '@/kit/storage'

/**
 * Runs as soon as the first few kilobytes are there, while the app itself is still on its way: asks for what a guest
 * sees first. It has to send just what the page will, or the page asks anew.
 */
const { route, query } = parseAddress(appAddress.hash.slice(1))
const isNewcomer = !storageKeys().length
askEarly(() => {
  if (loginToken.get()) return
  if (route === 'packageA/post-page/post-page' && query.id) void threadInfo({ thread_id: parseInt(query.id) })
  if (isNewcomer && (!route || route === 'pages/index/index')) {
    void pageIndex()
    void getChannelDataList({ channel_id: channelIds.recommend, page: 1, is_refresh: 0 })
  }
})
