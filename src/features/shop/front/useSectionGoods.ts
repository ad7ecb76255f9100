import type { GoodsRecord } from '@/api/records'
import { isOk, type Reply } from '@/api/reply'
import { usePageContext } from '@/kit/page'
import { useKeptAnswer } from '@/store/useKeptAnswer'
import { usePagedList } from '@/ui/lists/usePagedList'

/** They come ten at a time. */
const size = 10

/** The goods of a section. They begin with what was there last time, which is renewed without moving anything. */
export function useSectionGoods(
  name: string,
  ask: (page: number, size: number) => Promise<Reply<GoodsRecord[]>>,
) {
  const first = useKeptAnswer(name, () => ask(1, size))
  const list = usePagedList<GoodsRecord>({
    key: ({ id }) => id,
    async load(page) {
      if (page === 1) {
        const items = (await first.renew()) ? first.data : undefined
        return items && { items, end: items.length < size }
      }
      const reply = await ask(page, size)
      // A page may lack what others have brought already.
      return isOk(reply) ? { items: reply.data, end: !reply.data.length } : undefined
    },
  })
  const { scroller } = usePageContext()
  if (first.data?.length) {
    list.items.value = first.data
    void list.renew(() => Number(scroller.value?.scrollTop) > 0)
  }
  return list
}
