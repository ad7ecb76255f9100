import { ref } from 'vue'
import { type Id, infoOf, isOk, type Reply } from '@/api/reply'
import { afterPaint } from '@/kit/life'
import { usePageContext } from '@/kit/page'
import { keptCopy } from '@/store/keptCopy'
import { editableItems } from './editableItems'

/** Whether more can follow, the list has ended or is empty, or what was asked for did not come. */
export type ListStatus = 'more' | 'loading' | 'end' | 'empty' | 'failed'

/** It may be asked for its next page. */
export const goesOn = (status: ListStatus) => status === 'more' || status === 'failed'
export const hasEnded = (status: ListStatus) => status === 'end' || status === 'empty'

/** Lists differ in how they say where they end: with the last page, or with the number of all items. */
type Page<Item> = { items: Item[] } & ({ end: boolean; total?: number } | { end?: undefined; total: number })

interface Source<Item> {
  /**
   * Asks for one page; the first is 1. What refused it, or nothing, when it didn't come: the same one is asked for
   * again next time.
   */
  load: (page: number) => Promise<Page<Item> | Reply | undefined>
  key: (item: Item) => Id
  /** Under this name the phone keeps the first page: the next opening begins with it, and brings it up to date. */
  kept?: string
}

export type PagedList<Item> = ReturnType<typeof usePagedList<Item>>

/** A list that grows page by page. `MixLoadMore` shows its status and says when to load more. */
export function usePagedList<Item>({ load, key, kept }: Source<Item>) {
  const status = ref<ListStatus>('more')
  /** The last page that was asked for did not come. */
  const failed = ref(false)
  /** Why not, in the back end's words. */
  const reason = ref('')
  /** Of all items, where the list tells it. */
  const total = ref<number>()
  /** The page to ask for next. */
  let next = 1
  /** Counts the questions: an answer to an earlier one comes too late. */
  let asked = 0
  let renewal: Promise<void> | undefined

  const { items, bring, forgetDeleted } = editableItems(key, count => {
    // What follows has moved up, at worst by a page for each.
    next -= count
    if (total.value) total.value -= count
    if (status.value === 'end' && !items.value.length) status.value = 'empty'
  })

  async function attempt(page: number) {
    const copy = kept && page === 1 ? keptCopy<Item[]>(kept) : undefined
    const answer = await load(page).catch((error: unknown) => void console.error(error))
    if (!answer) return
    if ('items' in answer) {
      copy?.set(answer.items)
      return answer
    }
    reason.value = infoOf(answer)
  }

  async function ask(page: number) {
    const mine = ++asked
    const before = status.value
    status.value = 'loading'
    reason.value = ''
    const answer = await attempt(page)
    if (mine !== asked) return
    failed.value = !answer
    if (!answer) status.value = hasEnded(before) ? before : 'failed'
    return answer
  }

  async function show(answer: Page<Item>, above: Item[]) {
    const hasNew = bring(answer.items, above)
    total.value = answer.total
    const end = answer.end ?? (!answer.items.length || items.value.length >= answer.total)
    if (!end) status.value = 'more'
    else status.value = items.value.length ? 'end' : 'empty'
    // Nobody can scroll on to a page that adds nothing.
    if (!hasNew && !end) await goOn()
  }

  async function goOn() {
    const page = (next = Math.max(1, next))
    const answer = await ask(page)
    if (!answer) return
    // Else a deletion in the meantime has said where to go on.
    if (next === page) next++
    await show(answer, items.value)
  }

  /** Takes what the first pages have brought for the beginning of the list. */
  async function start(answer: Page<Item>, pages = 1, above: Item[] = []) {
    next = pages + 1
    await show(answer, above)
  }

  async function renewBehind(isReading: () => boolean, pages: number) {
    const before = asked
    // What is there already shows first.
    await new Promise<void>(afterPaint)
    const answers = await Promise.all(Array.from({ length: pages }, (_, index) => attempt(index + 1)))
    const last = answers.at(-1)
    if (!last || before !== asked) return
    const answer = { ...last, items: answers.flatMap(page => page?.items ?? []) }
    if (!isReading()) return start(answer, pages)
    const fresh = new Map(answer.items.map(item => [key(item), item]))
    items.value = items.value.map(item => fresh.get(key(item)) ?? item)
    if (next < 2) await start(answer, pages, items.value)
  }

  /**
   * Starts anew behind the items that are shown, which may come from an earlier run of the app. Whoever
   * reads them by then finds them where they were, up to date as far as the first `pages` reach.
   */
  const renew = (isReading: () => boolean, pages = 1) => (renewal = renewBehind(isReading, pages))

  const known = kept ? keptCopy<Item[]>(kept).get() : undefined
  if (known?.length) {
    const { scroller } = usePageContext()
    items.value = known
    void renew(() => Number(scroller.value?.scrollTop) > 0)
  }

  return {
    items,
    status,
    failed,
    reason,
    total,
    remove(gone: Item) {
      items.value = items.value.filter(item => key(item) !== key(gone))
    },
    /** Waits for a page that is under way, and rests at the end of the list. */
    async loadMore() {
      if (renewal) await renewal
      if (goesOn(status.value)) await goOn()
    },
    /** Starts anew; the old items stay until the first page is there. False when it doesn't come. */
    async refresh() {
      forgetDeleted()
      const answer = await ask(1)
      if (answer) await start(answer)
      return !failed.value
    },
    renew,
  }
}

/** For lists that end with their first short page. */
export const fullPages = <Item>(reply: Reply<Item[]>, limit: number) =>
  isOk(reply) ? { items: reply.data, end: reply.data.length < limit } : reply
