import { onReturn } from '@/kit/page'
import type { PagedList } from './usePagedList'

/** Brings a list up to date whenever the member comes back, as far as they had read. */
export const renewOnReturn = <Item>({ renew }: Pick<PagedList<Item>, 'renew'>) =>
  onReturn(() => void renew(() => false))
