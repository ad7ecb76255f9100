import { infoOf, type Id, isOk, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { usePagedList } from '@/ui/lists/usePagedList'

interface Source<Item> {
  ask: (rows: { page: number; row: number }) => Promise<Reply<Item[] | { list: Item[] }>>
  key: (item: Item) => Id
  /** How many are asked for, at first and then each time. Without it the first answer is the whole board. */
  rows?: [first: number, later: number]
}

/** The entries of a board. Pages overlap, as the first one is longer. */
export const useBoard = <Item>({ ask, key, rows: [first, later] = [Infinity, Infinity] }: Source<Item>) =>
  usePagedList<Item>({
    key,
    async load(page) {
      const reply = await ask({ page, row: page === 1 ? first : later })
      // The reason of a refusal says more than that nothing came.
      if (!isOk(reply)) return void toast(infoOf(reply), { holds: 1500 })
      const items = Array.isArray(reply.data) ? reply.data : reply.data.list
      return { items, end: items.length < later }
    },
  })
