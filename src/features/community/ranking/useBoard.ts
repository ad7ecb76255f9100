import type { Id, Reply } from '@/api/reply'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

interface Source<Item> {
  ask: (rows: { page: number; row: number }) => Promise<Reply<Item[] | { list: Item[] }>>
  key: (item: Item) => Id
  /** How many entries to ask for, at first and then each time. Without it the first answer is the whole board. */
  rows?: [first: number, later: number]
  /** Name under which the phone keeps the first entries for the next time. */
  kept?: string
}

/** The entries of a board. Pages overlap, as the first one is longer. */
export const useBoard = <Item>({
  ask,
  key,
  rows: [first, later] = [Infinity, Infinity],
  kept,
}: Source<Item>) =>
  usePagedList<Item>(
    {
      kept,
      load: async page => fullPages(await ask({ page, row: page === 1 ? first : later }), later),
    },
    key,
  )
