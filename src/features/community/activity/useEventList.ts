import type { Inner } from '@/api/activities'
import type { Id, Reply } from '@/api/reply'
import { renewOnReturn } from '@/ui/lists/renewOnReturn'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

export interface Pages {
  page: number
  limit: number
}

interface Source<Item> {
  load: (pages: Pages) => Promise<Reply<Inner<Item>>>
  key: (item: Item) => Id
  /** Name under which the phone keeps the first page. */
  kept?: string
}

/** A list of activities or tickets. It shows what has changed on other pages when the member comes back. */
export function useEventList<Item>({ load, key, kept }: Source<Item>, limit = 20) {
  const list = usePagedList<Item>({
    load: async page => fullPages(await load({ page, limit }), limit),
    key,
    kept,
  })
  renewOnReturn(list)
  return list
}
