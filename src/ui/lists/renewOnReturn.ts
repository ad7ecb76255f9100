import { onReturn } from '@/kit/page'
import type { PagedList } from './usePagedList'

/** What has become of a list's items elsewhere is there when the member comes back, as far as they had read. */
export const renewOnReturn = <Item>({ renew }: Pick<PagedList<Item>, 'renew'>) =>
  onReturn(() => void renew(() => false))
