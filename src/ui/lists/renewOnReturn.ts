import { onBeforeUnmount } from 'vue'
import { onReturn, usePage } from '@/kit/page'
import { on } from '@/store/events'
import type { PagedList } from './usePagedList'

/** Brings a list up to date whenever the member comes back, or was refused what it offers, as far as they had read. */
export function renewOnReturn<Item>({ renew }: Pick<PagedList<Item>, 'renew'>) {
  const page = usePage()
  const update = () => void renew(() => false)
  onReturn(update)
  onBeforeUnmount(on('refused', refusing => refusing === page && update()))
}
