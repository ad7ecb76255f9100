import { onVisit, usePage } from '@/kit/page'
import type { PagedList } from './usePagedList'

/** What has become of a list's items elsewhere is there when the member comes back, as far as they had read. */
export function renewOnVisit<Item>({ items, status, renew }: PagedList<Item>, limit: number) {
  const page = usePage()
  let isOpen = page.mounted
  onVisit(() => {
    const pages = status.value === 'empty' ? 1 : Math.ceil(items.value.length / limit)
    if (isOpen && pages && status.value !== 'loading') void renew(() => false, pages)
    isOpen = true
  })
}
