import { type Ref, ref } from 'vue'
import type { Id } from '@/api/reply'

/** 0 more can follow, 1 loading, 2 no more, 3 nothing found. */
export type ListStatus = 0 | 1 | 2 | 3

interface Source<Item> {
  /**
   * Asks for one page; the first is 1. `end` tells whether it was the last: lists differ in how they say so.
   * Nothing, when the page was refused: the same one is asked for again next time.
   */
  load: (page: number) => Promise<{ items: Item[]; end: boolean } | undefined>
  key: (item: Item) => Id
}

export type PagedList<Item> = ReturnType<typeof usePagedList<Item>>

/** A list that grows page by page. `MixLoadMore` shows its status and says when to load more. */
export function usePagedList<Item>({ load, key }: Source<Item>) {
  const items = ref([]) as Ref<Item[]>
  const status = ref<ListStatus>(0)
  /** The last page that was asked for did not come. */
  const failed = ref(false)
  let page = 0
  let run = 0

  async function ask(next: number) {
    const mine = ++run
    const before = status.value === 1 ? 0 : status.value
    status.value = 1
    const answer = await load(next).catch((error: unknown) => void console.error(error))
    if (mine !== run) return
    failed.value = !answer
    if (!answer) {
      status.value = before
      return
    }
    page = next
    const kept = next === 1 ? [] : items.value
    const known = new Set(kept.map(key))
    const fresh = answer.items.filter(item => !known.has(key(item)) && known.add(key(item)))
    items.value = [...kept, ...fresh]
    if (!answer.end) status.value = 0
    else status.value = items.value.length ? 2 : 3
  }

  return {
    items,
    status,
    failed,
    /** Waits for a page that is under way, and rests at the end of the list. */
    async loadMore() {
      if (status.value === 0) await ask(page + 1)
    },
    /** Starts anew; the old items stay until the first page is there. */
    refresh: () => ask(1),
  }
}
