import type { Inner } from '@/api/activities'
import { type Id, isOk, type Reply } from '@/api/reply'
import { renewOnReturn } from '@/ui/lists/renewOnReturn'
import { usePagedList } from '@/ui/lists/usePagedList'

export interface Pages {
  page: number
  limit: number
}

interface Source<Item> {
  load: (pages: Pages) => Promise<Reply<Inner<Item>>>
  key: (item: Item) => Id
  /** Under this name the phone keeps the first page. */
  kept?: string
}

/** Activities and tickets. What has become of them elsewhere is there when the member comes back. */
export function useEventList<Item>({ load, key, kept }: Source<Item>, limit = 20) {
  const list = usePagedList<Item>({
    async load(page) {
      const reply = await load({ page, limit })
      if (!isOk(reply)) return reply
      const items = reply.data.data ?? []
      return { items, end: items.length < limit }
    },
    key,
    kept,
  })
  renewOnReturn(list)
  return list
}
