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
import type { Address, BarButton, PageSettings, Route } from './route'

type Moment = 'show' | 'hide' | 'barButton'

export interface Page {
  readonly id: string
  readonly route: Route
  readonly query: Query
  readonly settings: PageSettings
  readonly bar: { title: string; buttons: BarButton[] }
  /** What the page offers to the pages above it. */
  readonly exposed: Record<string, unknown>
  readonly listeners: Record<Moment, Set<(index: number) => void>>
  /** Layers of the page that "back" closes before the page itself, the uppermost last. */
  readonly layers: (() => void)[]
  /** Place of the page in the browser's history. */
  position: number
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
export const topPage = computed(() => stack.value.at(-1))
/** From the lowest page nothing leads back; a page on its way out still shows what did. */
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

/** The lowest page, and the one that the app starts with, have nothing to slide over. */
export const isThereAtOnce = (page: Page) => page.position === 0 || page.id === firstPage

const isRoute = (text: string): text is Route => Object.hasOwn(table, text)
const routeOf = (address: string) => parseAddress(address).route
/** Whether a page of the app lies there: for links of the site, and for whatever else comes as a text. */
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
    bar: reactive({ title: settings.title, buttons: settings.buttons ?? [] }),
    exposed: {},
    listeners: { show: new Set(), hide: new Set(), barButton: new Set() },
    layers: [],
    position: 0,
    drawn: false,
    mounted: false,
  })
  if (isTab(route)) visitedTabs.set(route, page)
  return page
}

export function tell(page: Page, moment: Moment, index = 0) {
  for (const listener of page.listeners[moment]) listener(index)
}

export function pageMounted(page: Page) {
  page.mounted = true
  if (page === topPage.value) tell(page, 'show')
}

function bringUp(pages: Page[]) {
  const before = topPage.value
  if (leaving.value && pages.includes(leaving.value)) pageLeft()
  stack.value = pages
  const now = topPage.value
  // An overlay lets the page below it through, also when both come back after a reload.
  for (const page of pages.slice(now?.settings.overlay ? -2 : -1)) page.drawn = true
  if (before === now) return
  if (before?.mounted) tell(before, 'hide')
  if (now?.mounted) tell(now, 'show')
}

/** Writes the open pages into the browser's history, as a new entry or in place of the one that it shows. */
function save(write: typeof addEntry, open = stack.value) {
  const pages = open.map(({ id, route, query, position }) => ({
    id,
    address: toAddress(`/${route}`, query),
    position,
  }))
  // A wrong address stays in the bar, where it can be put right.
  const isWrong = open.at(-1)?.route === notFound
  write(pages, isWrong ? undefined : `#${pages.at(-1)?.address ?? ''}`)
}

/** What the member has chosen on a page is found again after a reload, and after a login. */
export function keepInQuery(page: Page, key: string, value: string) {
  page.query[key] = value
  if (page === topPage.value) save(changeEntry)
}

/** Codes and tokens that a page was opened with are good for one time: no address keeps them. */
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

/** To a page's own entry, which doesn't know yet what has been chosen under a layer. */
function returnTo({ position, layers }: Page) {
  moveTo(position + layers.length)
  save(changeEntry)
}

const succeeded = () => successListeners.forEach(listener => listener())

function openAbove(address: Address) {
  if (isTab(address)) throw new Error(`"${address}" is a tab`)
  return open(address)
}

function layOn(above: Page[]) {
  let pages = stack.value
  for (const page of above) {
    pages = [...pages, page]
    page.position = historyPosition() + 1
    save(addEntry, pages)
  }
  bringUp(pages)
  succeeded()
}

/** Rejects for a tab. */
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
  bringUp([...stack.value.slice(0, -1), page])
  save(changeEntry)
  succeeded()
}

/** Closes every page, the tabs too, and opens one. */
export async function relaunch(address: Address) {
  visitedTabs.clear()
  restart(open(address))
}

/** An open page, as it is found again. */
export interface Left {
  id: string
  address: Address
}

/** Closes every page and opens these anew, the lowest first: under their ids they know how far they were read. */
export async function reopen(left: Left[]) {
  visitedTabs.clear()
  bringUp([])
  // Else the new pages would be taken for the old ones.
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

/** More pages than are open end at the lowest. */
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

/** While something lies over the page, "back" closes that first. Gives the way to take it off again. */
export function holdBack(page: Page, close: () => void) {
  page.layers.push(close)
  save(addEntry)
  return () => {
    const index = page.layers.indexOf(close)
    if (index < 0) return
    page.layers.splice(index, 1)
    if (page === topPage.value) returnTo(page)
  }
}

/** What the page `count` places below the top offers, each part only if it does. */
export function prePage<Offer extends object>(count = 1): Partial<Offer> | undefined {
  return stack.value.at(-1 - count)?.exposed as Partial<Offer> | undefined
}

/** Pages that are still open stay as they are; others are opened anew from their address. */
function revive({ pages }: Entry) {
  return pages.flatMap(({ id, address, position }) => {
    const alive = [...stack.value, ...drawnPages.value].find(page => page.id === id)
    try {
      const page = alive ?? open(address, id)
      page.position = position
      return [page]
    } catch {
      return []
    }
  })
}

function moved(entry: Entry, isBack: boolean) {
  const top = topPage.value
  const layer = isBack ? top?.layers.pop() : undefined
  if (top && layer) {
    layer()
    // A jump over several entries closes one layer and stays on the page.
    return returnTo(top)
  }
  const pages = revive(entry)
  if (pages.length < stack.value.length) leaveTo(pages)
  else bringUp(pages)
  leaveLostLayers()
  save(changeEntry)
}

/** Layers that were closed under another page, or ended with a reload, still have their entries. */
function leaveLostLayers() {
  const now = topPage.value
  if (now && historyPosition() > now.position + now.layers.length) moveTo(now.position + now.layers.length)
}

function typed(address: string) {
  if (isTab(address)) return restart(open(address))
  const page = open(isAddress(address) ? address : notFound)
  page.position = historyPosition()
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
  firstPage = pages.at(-1)?.id
  bringUp(pages)
  save(changeEntry)
  leaveLostLayers()
}
