import type { GoodsRecord } from '@/api/records'
import type { Reply } from '@/api/reply'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

/** They come ten at a time. */
const size = 10

/** The goods of a section, which begin with what was there last time. */
export const useSectionGoods = (
  kept: string,
  ask: (page: number, size: number) => Promise<Reply<GoodsRecord[]>>,
) =>
  usePagedList<GoodsRecord>({
    kept,
    key: ({ id }) => id,
    // A later page may lack what others have brought already.
    load: async page => fullPages(await ask(page, size), page === 1 ? size : 1),
  })
