import type { GoodsRecord } from '@/api/records'
import { isOk, type Reply } from '@/api/reply'
import { usePagedList } from '@/ui/lists/usePagedList'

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
    async load(page) {
      const reply = await ask(page, size)
      if (!isOk(reply)) return reply
      // A later page may lack what others have brought already.
      return { items: reply.data, end: reply.data.length < (page === 1 ? size : 1) }
    },
  })
