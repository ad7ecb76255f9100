import { computed, onScopeDispose, ref } from 'vue'
import { type Id, infoOf, isLost, isOk, lostReply, type NoReply, type Reply } from '@/api/reply'
import { watchMember } from '@/api/session'
import { afterPaint } from '@/kit/life'
import { MemberGone } from '@/kit/members'
import { usePageContext } from '@/kit/page'
import { on } from '@/store/events'
import { copyIn, type Kept } from '@/store/keptUntilLogout'
import { hasLaunched, launched } from '@/store/launched'
import { listedItems } from './listedItems'

/**
 * Whether more can follow, the list has ended or is empty, or what was asked for did not come. It rests when its last
 * pages have brought nothing new, and goes on when the member asks for it.
 */
export type ListStatus = 'more' | 'loading' | 'resting' | 'end' | 'empty' | 'failed'

export const hasEnded = (status: ListStatus) => status === 'end' || status === 'empty'
/** Whether the list may be asked for its next page. */
export const goesOn = (status: ListStatus) => status !== 'loading' && !hasEnded(status)

/** Lists differ in how they say where they end: with the last page, or with the number of all items. */
type Page<Item> = { items: Item[] } & ({ end: boolean; total?: number } | { end?: undefined; total: number })

export interface ListSource<Item> {
  /**
   * Asks for one page; the first is 1. When it doesn't come, this gives the refusal, whose words the list shows, and
   * the list asks for the same page next time.
   */
  load: (page: number) => Promise<Page<Item> | NoReply>
  /** The phone keeps the first page: the next opening begins with it, and brings it up to date. */
  kept?: Kept<Item[]>
  /** For records that all pages share: gives the shared ones for what has come, or for what the phone has kept. */
  share?: (items: Item[]) => Item[]
}

type Key<Item> = (item: Item) => Id

export type PagedList<Item> = ReturnType<typeof listOf<Item>>

/** How many pages in a row may bring nothing new: some sites repeat themselves without end. */
const patience = 5

/**
 * A list that grows page by page. `MixLoadMore` shows its status and says when to load more. `key` tells items apart that
 * have no id.
 */
export function usePagedList<Item extends { id: Id }>(source: ListSource<Item>): PagedList<Item>
export function usePagedList<Item>(source: ListSource<Item>, key: Key<Item>): PagedList<Item>
export function usePagedList<Item extends { id: Id }>(
  source: ListSource<Item>,
  key: Key<Item> = ({ id }) => id,
) {
  return listOf(source, key)
}

function listOf<Item>({ load, kept, share = items => items }: ListSource<Item>, key: Key<Item>) {
  const { items, bring, hide, bringBack, hidden } = listedItems(key)
  const state = ref<Exclude<ListStatus, 'empty'>>('more')
  const status = computed(() => (state.value === 'end' && !items.value.length ? 'empty' : state.value))
  /** The last page that was asked for did not come. */
  const failed = ref(false)
  /** Why not, in the back end's words. */
  const reason = ref('')
  /** The number of all items, where the list tells it. */
  const total = ref<number>()
  /** How often it has begun anew: with another word or order it shows something else. */
  const begun = ref(0)
  const pages = new Map<string, number>()
  /** The page to ask for next: what follows a deleted item moves up, at worst by a page. */
  let next = 1
  /** How many pages have come. */
  let read = 0
  /** Counts the questions: an answer to an earlier one comes too late. */
  let asked = 0
  let underWay: Promise<unknown> | undefined
  let renewal: Promise<boolean> | undefined
  let isClosed = false
  onScopeDispose(() => (isClosed = true), true)

  async function attempt(page: number): Promise<Page<Item> | NoReply> {
    if (!hasLaunched.value) await launched
    const isSame = watchMember()
    const copy = kept && page === 1 ? copyIn(kept) : undefined
    const answer = await load(page).catch((error: unknown) => {
      if (!(error instanceof MemberGone)) console.error(error)
      return lostReply
    })
    // Somebody else is logged in now, and gets a list of their own.
    if (!isSame() && !isClosed) return attempt(page)
    if (!('items' in answer)) return answer
    const items = share(answer.items)
    for (const item of items) pages.set(String(key(item)), page)
    copy?.set(items)
    return { ...answer, items }
  }

  async function ask(page: number) {
    const mine = ++asked
    const before = state.value
    state.value = 'loading'
    reason.value = ''
    const answer = await attempt(page)
    if (mine !== asked) return
    failed.value = !('items' in answer)
    if ('items' in answer) return answer
    reason.value = infoOf(answer) ?? ''
    // Some sites refuse the page after the last one.
    const isOver = page > 1 && !isLost(answer)
    state.value = before === 'end' ? before : isOver ? 'resting' : 'failed'
  }

  /** Adds a page, and tells whether there is anything new to see. */
  function show(answer: Page<Item>) {
    const hasNew = bring(answer.items)
    total.value = answer.total
    const end = answer.end ?? (!answer.items.length || items.value.length >= answer.total)
    state.value = end ? 'end' : 'more'
    return hasNew
  }

  /** Asks for the next page, and for more as long as they add nothing: without new items nobody can scroll on. */
  async function askOn() {
    for (let emptyPages = 0; emptyPages < patience;) {
      const page = (next = Math.max(1, next))
      const answer = await ask(page)
      if (!answer) return
      // Otherwise a deletion has changed it meanwhile.
      if (next === page) next++
      // A page that is only asked for again, after a deletion, doesn't count.
      if (page > read) emptyPages++
      read = Math.max(read, page)
      if (show(answer) || state.value === 'end' || isClosed) return
    }
    state.value = 'resting'
  }
  const goOn = () => (underWay = askOn())

  /** Begins the list anew with what its first pages have brought. */
  async function start(answer: Page<Item>, pages = 1, above: Item[] = []) {
    items.value = above
    next = pages + 1
    read = pages
    if (!show(answer) && state.value === 'more') await goOn()
  }

  async function startAnew() {
    const deleted = hidden()
    const answer = await ask(1)
    if (!answer) return
    bringBack(deleted)
    await start(answer)
    begun.value++
  }

  async function renewBehind(isReading: () => boolean, pages: number) {
    // What is there already shows first.
    await new Promise<void>(afterPaint)
    // A page that is on its way may be old already.
    while (state.value === 'loading') await underWay
    const mine = ++asked
    const deleted = hidden()
    const answers = await Promise.all(Array.from({ length: pages }, (_, index) => attempt(index + 1)))
    const came = answers.filter(answer => 'items' in answer)
    const last = came.at(-1)
    if (!last || came.length < pages || mine !== asked) return false
    failed.value = false
    const answer = { ...last, items: came.flatMap(({ items }) => items) }
    if (!isReading()) {
      bringBack(deleted)
      await start(answer, pages)
      return true
    }
    const fresh = new Map(answer.items.map(item => [String(key(item)), item]))
    bringBack(deleted.filter(id => fresh.has(String(id))))
    items.value = items.value.map(item => fresh.get(String(key(item))) ?? item)
    if (next < 2) await start(answer, pages, items.value)
    return true
  }

  /**
   * Asks for the first `pages` anew, while the old items are shown, perhaps from an earlier run of the app. If the
   * member is reading them by then, they stay in their places and are only brought up to date. False when they don't come.
   */
  const renew = (isReading = () => false, pages = Math.max(1, read)) =>
    (renewal = renewBehind(isReading, pages))

  const known = kept ? copyIn(kept).get() : undefined
  if (known?.length) {
    const { scroller } = usePageContext()
    items.value = share(known)
    void renew(() => Number(scroller.value?.scrollTop) > 0)
  }

  /** Waits for a page that is under way, and does nothing at the end of the list. */
  async function loadMore() {
    if (renewal) await renewal
    if (goesOn(state.value)) void goOn()
    await underWay
  }

  /** Takes deleted items out of the list. */
  function remove(ids: Id[]) {
    const count = hide(ids)
    if (!count) return
    next -= count
    if (total.value) total.value -= count
    if (!items.value.length) void loadMore()
  }
  const leaveOut = (record: object) => remove(items.value.filter(item => item === record).map(key))
  on('dropped', leaveOut)

  return {
    items,
    status,
    failed,
    reason,
    total,
    begun,
    /** The page that brought an item. */
    pageOf(item?: Item) {
      return item && pages.get(String(key(item)))
    },
    remove,
    /** Takes items out of sight until the back end has deleted them. Gives a function that brings them back. */
    hide(ids: Id[]) {
      hide(ids)
      return () => bringBack(ids)
    },
    loadMore,
    /** Loads the whole list; false when a part of it didn't come. */
    async loadAll() {
      do await loadMore()
      while (state.value === 'more')
      return state.value !== 'failed'
    },
    /** Starts anew; the old items stay until the first page is there. False when it doesn't come. */
    async refresh() {
      await (underWay = startAnew())
      return !failed.value
    },
    renew,
  }
}

/** An answer that is a list, or a record with the list in it. */
type Sent<Item> = Item[] | { list?: Item[]; data?: Item[] }

/**
 * For lists that end with a page of fewer than `limit` items; without `limit`, only an empty page ends them. `read`
 * makes the list's items of what was sent, and may leave some out.
 */
export function fullPages<Item>(reply: Reply<Sent<Item>>, limit?: number): Page<Item> | NoReply
export function fullPages<Item, Shown>(
  reply: Reply<Sent<Item>>,
  limit: number,
  read: (sent: Item[]) => Shown[],
): Page<Shown> | NoReply
export function fullPages<Item>(
  reply: Reply<Sent<Item>>,
  limit = 1,
  read: (sent: Item[]) => unknown[] = sent => sent,
) {
  if (!isOk(reply)) return reply
  const sent = Array.isArray(reply.data) ? reply.data : (reply.data.list ?? reply.data.data ?? [])
  return { items: read(sent), end: sent.length < limit }
}

/** For lists that come as a whole. */
export const wholeList =
  <Item>(ask: () => Promise<Reply<Sent<Item>>>) =>
  async () =>
    fullPages(await ask(), Infinity)

/** Asks for pages of `limit` items each. A shorter one is the last; see `fullPages`. */
export const pagesOf =
  <Item>(limit: number, ask: (page: number, limit: number) => Promise<Reply<Sent<Item>>>) =>
  async (page: number) =>
    fullPages(await ask(page, limit), limit)
