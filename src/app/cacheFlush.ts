import { adv } from '@/api/adverts'
import type { Numeric } from '@/api/records'
import { isOk, isSameId } from '@/api/reply'
import { getCacheFlushList } from '@/api/site'
import { phoneItem } from '@/kit/storage'

type FlushList = { name: string; update_time: Numeric }[]

const known = phoneItem<string>('CacheTimeData')

/** Drops the copies that the back end has called out of date since the last start. */
export async function flushCaches() {
  const reply = await getCacheFlushList()
  if (!isOk(reply)) return
  const stored = known.get()
  known.set(JSON.stringify(reply.data))
  if (stored) outdated(JSON.parse(stored) as FlushList, reply.data).forEach(flush)
}

export const outdated = (before: FlushList, now: FlushList) =>
  now
    .filter(
      ({ name, update_time }) =>
        !isSameId(before.find(entry => entry.name === name)?.update_time, update_time),
    )
    .map(({ name }) => name)

/** Only adverts are shown from a stored copy: whatever else the list names is asked for each time. */
function flush(name: string) {
  const position = /^cacheFlush_forum_adv(\d+)$/.exec(name)?.[1]
  if (position) adv.forget({ type: Number(position) })
}
