import { getCacheFlushList } from '@/api/site'
import { isOk } from '@/api/reply'
import { removeApiCache } from '@/api/storageCache'
import { getItem, removeItem, setItem } from '@/kit/storage'

type FlushList = { name: string; update_time: string | number }[]

const storageKeys = ['signnum', 'signday', 'renwulist', 'grade', 'newuserrw', 'tasktabbar']
const paths: Record<string, string> = {
  forum_firstClassList: '/vyapi/com/forumListOne',
  forum_sendList: '/vyapi/com/forumSend',
  forum_announce: '/vyapi/com/announce',
  mall: '/ebapi/public_api/index',
}

/** Drops the copies that the back end has called out of date since the last start. */
export async function flushCaches() {
  const reply = await getCacheFlushList()
  if (!isOk(reply)) return
  const stored = getItem('CacheTimeData')
  setItem('CacheTimeData', JSON.stringify(reply.data))
  if (stored) outdated(JSON.parse(stored) as FlushList, reply.data).forEach(flush)
}

export const outdated = (before: FlushList, now: FlushList) =>
  now
    .filter(({ name, update_time }) => before.find(entry => entry.name === name)?.update_time !== update_time)
    .map(({ name }) => name)

function flush(flushName: string) {
  const name = flushName.replace('cacheFlush_', '')
  const key = name.replace('sign_', '')
  const advert = /^forum_(adv\d+)$/.exec(name)?.[1]
  if (name.startsWith('sign_') && storageKeys.includes(key)) removeItem(key)
  if (paths[name]) removeApiCache(paths[name])
  if (advert) removeApiCache(`/vyapi/adv/${advert}`)
}
