import { computed, nextTick, reactive, shallowReactive, shallowRef } from 'vue'
import { parseAddress, type Query, toAddress } from './address'
import { randomId } from './device'
import {
  addEntry,
  changeEntry,
  type Entry,
  followHistory,
  historyPosition,
  moveTo,
  typedAddress,
} from './history'
import type { Address, PageSettings, Route } from './route'

/** A button at the right end of a page's bar: a glyph of the icon set, or a text. */
interface BarButton {
  icon?: string
  text?: string
  label?: string
  tap: () => unknown
}

type Moment = 'show' | 'hide' | 'search'

export interface Page {
  readonly id: string
  readonly route: Route
  readonly query: Query
  readonly settings: PageSettings
  readonly bar: { title: string; button?: BarButton }
  /** What the page offers to the pages above it. */
  readonly exposed: Record<string, unknown>
  readonly listeners: Record<Moment, Set<() => void>>
  /** Layers of the page that "back" closes before the page itself, the uppermost last. */
  readonly layers: (() => void)[]
  /** Place of the page in the browser's history. */
  position: number
  /** Whether a touch has added its entry there. */
  touched?: boolean
  /** A page below the one that was reloaded is drawn only when it comes up. */
  drawn: boolean
  mounted: boolean
}

const notFound: Route = 'not-found'

let table: Partial<Record<string, PageSettings>> = {}
const stack = shallowRef<Page[]>([])
const visitedTabs = shallowReactive(new Map<string, Page>())
const leaving = shallowRef<Page>()
const successListeners = new Set<() => void>()
let firstPage: string | undefined

/** Bottom to top. */
export const pageStack = computed<readonly Page[]>(() => stack.value)
/** How many pages lie above the topmost one that is meant; -1 when there is none. */
export const pagesAbove = (isMeant: (page: Page) => boolean) => [...stack.value].reverse().findIndex(isMeant)
export const topPage = computed(() => stack.value.at(-1))
/** Whether nothing lies below the page. Not for one that is just closing: its arrow must not change on its way out. */
export const isLowest = (page: Page) => stack.value[0] === page

/**
 * Every page that stays alive, in the order in which they lie over each other. Tabs keep their order, whichever is
 * open: a page that moves in the document forgets how far it was scrolled.
 */
export const drawnPages = computed(() => {
  const aboveTabs = stack.value.filter(page => page.drawn && page.settings.tab === undefined)
  return [...visitedTabs.values(), ...aboveTabs, ...(leaving.value ? [leaving.value] : [])]
})
export const isLeaving = (page: Page) => leaving.value === page
export const pageLeft = () => (leaving.value = undefined)

/** Whether a page appears without a motion: the lowest one, and the app's first, have nothing to slide over. */
export const appearsAtOnce = (page: Page) => page.position === 0 || page.id === firstPage

const isRoute = (text: string): text is Route => Object.hasOwn(table, text)
const routeOf = (address: string) => parseAddress(address).route
/** Whether a text is the address of one of the app's pages: for links of the site, and others that come as a text. */
export const isAddress = (text: string): text is Address => isRoute(routeOf(text))
export const isTab = (address: string) => table[routeOf(address)]?.tab !== undefined
export const onNavigated = (listener: () => void) => successListeners.add(listener)

function open(address: string, id: string = randomId()): Page {
  const { route, query } = parseAddress(address)
  const settings = table[route]
  if (!settings || !isRoute(route)) throw new Error(`No page at "${address}"`)
  const tab = visitedTabs.get(route)
  if (tab) return tab
  const page: Page = shallowReactive({
    id,
    route,
    query,
    settings,
    bar: reactive({ title: settings.title }),
    exposed: {},
    listeners: { show: new Set(), hide: new Set(), search: new Set() },
    layers: [],
    position: 0,
    drawn: false,
    mounted: false,
  })
  if (isTab(route)) visitedTabs.set(route, page)
  return page
}

export const tell = (page: Page, moment: Moment) => page.listeners[moment].forEach(listener => listener())

export function pageMounted(page: Page) {
  page.mounted = true
  if (page === topPage.value) tell(page, 'show')
}

function bringUp(pages: Page[]) {
  const before = topPage.value
  if (leaving.value && pages.includes(leaving.value)) pageLeft()
  stack.value = pages
  const now = topPage.value
  // The page below an overlay is in sight, also when both come back after a reload.
  for (const page of pages.slice(now?.settings.overlay ? -2 : -1)) page.drawn = true
  if (before === now) return
  if (before?.mounted) tell(before, 'hide')
  if (now?.mounted) tell(now, 'show')
}

/** Writes the open pages into the browser's history, as a new entry or in place of the one that it shows. */
function save(write: typeof addEntry, open = stack.value) {
  const pages = open.map(({ id, route, query, position, touched }) => ({
    id,
    address: toAddress(`/${route}`, query),
    position,
    touched,
  }))
  // A wrong address stays in the bar, where it can be put right.
  const isWrong = open.at(-1)?.route === notFound
  write(pages, isWrong ? undefined : `#${pages.at(-1)?.address ?? ''}`)
}

/** Keeps in a page's address what the member has chosen there: it is found again after a reload, and after a login. */
export function keepInQuery(page: Page, key: string, value: string) {
  page.query[key] = value
  if (page === topPage.value) save(changeEntry)
}

/** Empties a page's query: codes and tokens are good for one time, and no address may keep them. */
export function dropQuery(page: Page) {
  for (const key of Object.keys(page.query)) delete page.query[key]
  if (page === topPage.value) save(changeEntry)
}

function restart(page: Page) {
  moveTo(0)
  page.position = 0
  page.layers.length = 0
  bringUp([page])
  save(changeEntry)
}

/** Goes to the page's entry in the history, or its topmost layer's. Layers may have opened or closed under another page. */
const goToEntry = ({ position, layers }: Page) => moveTo(position + layers.length)

/** The same, and notes there what has been chosen since. */
function returnTo(page: Page) {
  goToEntry(page)
  save(changeEntry)
}

const succeeded = () => successListeners.forEach(listener => listener())

function openAbove(address: Address) {
  if (isTab(address)) throw new Error(`"${address}" is a tab`)
  return open(address)
}

const isTouched = () => navigator.userActivation?.isActive

function layOn(above: Page[]) {
  let pages = stack.value
  for (const page of above) {
    pages = [...pages, page]
    page.position = historyPosition() + 1
    page.touched = isTouched()
    save(addEntry, pages)
  }
  bringUp(pages)
  succeeded()
}

/** Opens a page over the others. Rejects for a tab. */
export async function push(address: Address) {
  layOn([openAbove(address)])
}

/** Puts a page in the place of the top one; over a tab it is pushed, so that the tab stays below. */
export async function redirect(address: Address) {
  const top = topPage.value
  if (!top || isTab(top.route)) return push(address)
  const page = openAbove(address)
  moveTo(top.position)
  page.position = top.position
  page.touched = top.touched
  bringUp([...stack.value.slice(0, -1), page])
  save(changeEntry)
  succeeded()
}

/** Closes every page, the tabs too, and opens one. */
export async function relaunch(address: Address) {
  visitedTabs.clear()
  restart(open(address))
}

/** What it takes to open a page again as it was left. */
export interface Left {
  id: string
  address: Address
}

/** Closes every page and opens these anew, the lowest first. Their ids bring back how far they were scrolled. */
export async function reopen(left: Left[]) {
  visitedTabs.clear()
  bringUp([])
  // The old pages go first: the new ones have the same ids, and would be taken for them.
  await nextTick()
  const [lowest, ...above] = left.filter(({ address }) => isAddress(address))
  if (!lowest) return
  restart(open(lowest.address, lowest.id))
  layOn(above.map(({ address, id }) => open(address, id)))
}

export async function switchTab(address: Address) {
  if (!isTab(address)) throw new Error(`"${address}" is no tab`)
  restart(open(address))
  succeeded()
}

/** Draws a tab out of sight, so that it is there when the member gets to it. */
export const prepareTab = (address: Address) => void open(address)

/** Closes the top pages; the lowest one always stays. */
export async function back(count = 1) {
  const keep = Math.max(1, stack.value.length - count)
  if (keep === stack.value.length) return
  leaveTo(stack.value.slice(0, keep))
  const now = topPage.value
  if (now) returnTo(now)
  succeeded()
}

function leaveTo(pages: Page[]) {
  const top = topPage.value
  if (top && !pages.includes(top)) leaving.value = top
  bringUp(pages)
}

/** Makes "back" close what lies over a page before the page. Gives a function to call once that is closed. */
export function closeOnBack(page: Page, close: () => void) {
  page.layers.push(close)
  // Under another page it gets its entry when the member is back.
  if (page === topPage.value) save(addEntry)
  return () => {
    const index = page.layers.indexOf(close)
    if (index < 0) return
    page.layers.splice(index, 1)
    if (page === topPage.value) returnTo(page)
  }
}

/**
 * Gives a function that tells whether the member is still where they are now: on this page, in the sheet that is open
 * in it, if any, and in no other one.
 */
export function stayed() {
  const page = topPage.value
  const layer = page?.layers.at(-1)
  return () => topPage.value === page && page?.layers.at(-1) === layer
}

/** What the page below the top one offers with `exposePage`; any part of it may be missing. */
export const prePage = <Offer extends object>() => stack.value.at(-2)?.exposed as Partial<Offer> | undefined

/** Pages that are still open stay as they are; others are opened anew from their address. */
function revive({ pages }: Entry) {
  return pages.flatMap(({ id, address, position, touched }) => {
    const alive = [...stack.value, ...drawnPages.value].find(page => page.id === id)
    try {
      const page = alive ?? open(address, id)
      page.position = position
      page.touched = touched
      return [page]
    } catch {
      return []
    }
  })
}

/**
 * "Back" closes one thing, however far the browser goes: from an entry that was added without a touch, iPhones pass over
 * others. From any other entry a longer way is meant, and leads to the page that the member has picked.
 */
function moved(entry: Entry, isBack: boolean) {
  const top = topPage.value
  const layer = isBack ? top?.layers.pop() : undefined
  if (top && layer) {
    // First back to the page's entry: what closes the layer may open another one.
    returnTo(top)
    return layer()
  }
  const below = stack.value.at(-2)
  const isTooFar = isBack && !top?.touched && below && entry.position < below.position
  const pages = isTooFar ? stack.value.slice(0, -1) : revive(entry)
  const now = pages.at(-1)
  if (now) goToEntry(now)
  if (pages.length < stack.value.length) leaveTo(pages)
  else bringUp(pages)
  save(changeEntry)
}

function typed(address: string) {
  if (isTab(address)) return restart(open(address))
  const page = open(isAddress(address) ? address : notFound)
  page.position = historyPosition()
  page.touched = isTouched()
  bringUp([...stack.value, page])
  save(changeEntry)
}

export function startNavigation(known: typeof table, entry: Address) {
  table = known
  const left = followHistory({ moved, typed })
  const pages = left ? revive(left) : []
  if (!pages.length) {
    const address = typedAddress()
    const { route } = parseAddress(address)
    const page = open(route ? (isRoute(route) ? address : notFound) : entry)
    page.position = historyPosition()
    pages.push(page)
  }
  const top = pages.at(-1)
  firstPage = top?.id
  bringUp(pages)
  // A reload has ended its layers.
  if (top) returnTo(top)
}
