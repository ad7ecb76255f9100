import type { Inner } from '@/api/activities'
import { type Id, isOk, type Reply } from '@/api/reply'
import { onVisit, usePage } from '@/kit/page'
import { usePagedList } from '@/ui/lists/usePagedList'

export interface Pages {
  page: number
  limit: number
}

interface Source<Item> {
  load: (pages: Pages) => Promise<Reply<Inner<Item>>>
  key: (item: Item) => Id
}

/** Activities and tickets. What has become of them elsewhere is there when the member comes back. */
export function useEventList<Item>({ load, key }: Source<Item>, limit = 20) {
  const list = usePagedList<Item>({
    async load(page) {
      const reply = await load({ page, limit })
      if (!isOk(reply)) return reply
      const items = reply.data.data ?? []
      return { items, end: items.length < limit }
    },
    key,
  })
  const renew = () => list.renew(() => false, Math.max(1, Math.ceil(list.items.value.length / limit)))

  const page = usePage()
  let isOpen = page.mounted
  onVisit(() => {
    if (isOpen && list.status.value !== 'loading') void renew()
    isOpen = true
  })
  return { ...list, renewAll: renew }
}
