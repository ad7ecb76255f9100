import { type Ref, ref, toRaw } from 'vue'
import type { Id } from '@/api/reply'

/** 0 more can follow, 1 loading, 2 no more, 3 nothing found. */
export type ListStatus = 0 | 1 | 2 | 3

/** Lists differ in how they say where they end: with the last page, or with the number of all items. */
type Page<Item> = { items: Item[] } & ({ end: boolean; total?: number } | { end?: undefined; total: number })

interface Source<Item> {
  /**
   * Asks for one page; the first is 1. Nothing, when the page was refused: the same one is asked for again
   * next time.
   */
  load: (page: number) => Promise<Page<Item> | undefined>
  key: (item: Item) => Id
}

export type PagedList<Item> = ReturnType<typeof usePagedList<Item>>

/** A list that grows page by page. `MixLoadMore` shows its status and says when to load more. */
export function usePagedList<Item>({ load, key }: Source<Item>) {
  const items = ref([]) as Ref<Item[]>
  const status = ref<ListStatus>(0)
  /** The last page that was asked for did not come. */
  const failed = ref(false)
  /** Of all items, where the list tells it. */
  const total = ref<number>()
  let page = 0
  let run = 0
  /** All that the pages have brought, also what was taken out since. */
  const brought = new Set<Id>()
  /** How many of them were gone when the last page was asked for. */
  let goneThen = 0
  let renewing: Promise<void> | undefined

  const attempt = (next: number) => load(next).catch((error: unknown) => void console.error(error))

  function takenOut() {
    const here = new Set(toRaw(items.value).map(key))
    return [...brought].filter(id => !here.has(id))
  }

  /** What follows a deleted item has moved up: the next one may stand on the last page by now. */
  const nextPage = () => (page && takenOut().length > goneThen ? page : page + 1)

  function show(next: number, kept: Item[], answer: Page<Item>, gone = 0) {
    page = next
    const known = new Set([...kept.map(key), ...takenOut()])
    const fresh = answer.items.filter(item => !known.has(key(item)) && known.add(key(item)))
    if (next === 1) brought.clear()
    goneThen = next === 1 ? 0 : gone
    for (const item of answer.items) brought.add(key(item))
    items.value = [...kept, ...fresh]
    total.value = answer.total
    const end = answer.end ?? (!answer.items.length || items.value.length >= answer.total)
    if (!end) status.value = 0
    else status.value = items.value.length ? 2 : 3
    return fresh.length || end
  }

  async function ask(next: number, kept: () => Item[]): Promise<void> {
    const mine = ++run
    const before = status.value === 1 ? 0 : status.value
    status.value = 1
    const gone = takenOut().length
    const answer = await attempt(next)
    if (mine !== run) return
    failed.value = !answer
    if (!answer) status.value = before
    // Nobody can scroll on to a page that adds nothing.
    else if (!show(next, kept(), answer, gone)) await ask(nextPage(), kept)
  }

  async function askAgain(isReading: () => boolean) {
    const before = run
    const answer = await attempt(1)
    if (!answer || before !== run) return
    if (!isReading()) return void show(1, [], answer)
    const fresh = new Map(answer.items.map(item => [key(item), item]))
    const kept = items.value.map(item => fresh.get(key(item)) ?? item)
    if (page) items.value = kept
    else show(1, kept, answer)
  }

  return {
    items,
    status,
    failed,
    total,
    remove(gone: Item) {
      const rest = items.value.filter(item => key(item) !== key(gone))
      if (rest.length === items.value.length) return
      items.value = rest
      if (total.value) total.value--
      if (status.value === 2 && !rest.length) status.value = 3
    },
    /** Waits for a page that is under way, and rests at the end of the list. */
    async loadMore() {
      if (renewing) await renewing
      if (status.value === 0) await ask(nextPage(), () => items.value)
    },
    /** Starts anew; the old items stay until the first page is there. False when it doesn't come. */
    async refresh() {
      // Whoever empties the list first hasn't deleted anything.
      brought.clear()
      goneThen = 0
      await ask(1, () => [])
      return !failed.value
    },
    /**
     * Starts anew behind the items that are shown, which may come from an earlier run of the app. Whoever
     * reads them by then finds them where they were, up to date.
     */
    renew: (isReading: () => boolean) => (renewing = askAgain(isReading)),
  }
}
