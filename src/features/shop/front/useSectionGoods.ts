import type { GoodsRecord } from '@/api/records'
import type { Reply } from '@/api/reply'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

/** How many goods come with a page. */
const size = 10

/** The goods of a section. What was there last time shows first. */
export const useSectionGoods = (
  kept: string,
  ask: (page: number, size: number) => Promise<Reply<GoodsRecord[]>>,
) =>
  usePagedList<GoodsRecord>({
    kept,
    key: ({ id }) => id,
    // Later pages may be short: the back end leaves out what earlier ones have brought.
    load: async page => fullPages(await ask(page, size), page === 1 ? size : 1),
  })
