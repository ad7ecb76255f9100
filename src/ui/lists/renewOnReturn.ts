import { onBeforeUnmount } from 'vue'
import { topPage } from '@/kit/navigation'
import { onReturn, usePage } from '@/kit/page'
import { on } from '@/store/events'
import { askUntil } from '@/ui/askUntil'
import type { PagedList } from './usePagedList'

/**
 * Brings a list up to date, as far as the member had read, whenever they come back, have paid for something, or were
 * refused what it offers.
 */
export function renewOnReturn<Item>({ renew }: Pick<PagedList<Item>, 'renew'>) {
  const page = usePage()
  let isClosed = false
  onBeforeUnmount(() => (isClosed = true))
  onReturn(renew)
  on('refused', refusing => refusing === page && void renew())
  // What they have paid for must show, so a lost answer is asked for again. A covered page waits for their return.
  on('paid', () => page === topPage.value && void askUntil(renew, () => !isClosed))
}
