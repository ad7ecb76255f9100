import { nextTick } from 'vue'
import { isIos } from './device'

/**
 * An entry of the browser's history. There is one for each page, and one for each layer that "back" closes before its
 * page. Each holds all pages that were open, so that back, forward and reload find them again.
 */
export interface Entry {
  /** Counted from the app's first entry. */
  position: number
  /** All open pages, the lowest first. */
  pages: { id: string; address: string; position: number; touched?: boolean }[]
}

const isEntry = (state: unknown): state is Entry =>
  typeof state === 'object' && state !== null && 'pages' in state && 'position' in state

let position = 0
let steps = Promise.resolve()
let ownStep = false

/** The position of the entry where the app stands. */
export const historyPosition = () => position

/** Takes one step through the history after the other: the browser needs time for each. */
const step = (task: () => void | Promise<unknown>) => {
  steps = steps.then(task).then(
    () => {},
    (error: unknown) => console.error(error),
  )
}

/** Without an address, the browser's address bar keeps what it shows. */
export function addEntry(pages: Entry['pages'], address?: string) {
  position += 1
  const entry = { position, pages }
  step(() => history.pushState(entry, '', address))
}
export function changeEntry(pages: Entry['pages'], address?: string) {
  const entry = { position, pages }
  step(() => {
    const { state } = history
    if (isEntry(state) && state.position !== entry.position) writeAnew(entry)
    history.replaceState(entry, '', address)
  })
}

/** Writes the entries of all open pages once more: the browser has dropped those that it was to go back to. */
function writeAnew({ position, pages }: Entry) {
  const lowest = pages[0]?.position ?? position
  for (let at = lowest; at <= position; at++) {
    const open = pages.filter(page => page.position <= at)
    const write = at === lowest ? 'replaceState' : 'pushState'
    history[write]({ position: at, pages: open }, '', `#${open.at(-1)?.address ?? ''}`)
  }
}

/** Loads the app anew once all steps are done: on its way to another entry, the browser would open the wrong pages. */
export const restartApp = () => step(() => location.reload())

export function moveTo(target: number) {
  const distance = target - position
  position = target
  if (distance) step(() => travel(distance, target))
}

async function travel(distance: number, target: number, tries = 1) {
  // Newer browsers tell their entries, and pass over those that a web page in a frame has added between ours. Where a
  // frame has added many, ours are gone.
  const isTold = 'navigation' in window
  const entry = isTold && navigation.entries()[Number(navigation.currentEntry?.index) + distance]
  if (isTold && !entry) return
  ownStep = true
  await new Promise(resolve => {
    addEventListener('popstate', resolve, { once: true })
    if (entry) navigation.traverseTo(entry.key).finished?.catch(() => {})
    else history.go(distance)
    // The next step waits two seconds and no longer. A busy phone needs them, and a step that is taken twice leads out
    // of the app. Many short waits, since a phone may stand still during one.
    const wait = (times: number) => (times ? setTimeout(() => wait(times - 1), 100) : resolve(undefined))
    wait(20)
  })
  ownStep = false
  // Older browsers may have gone back within a frame only.
  const { state } = history
  if (tries && isEntry(state) && state.position !== target)
    await travel(target - state.position, target, tries - 1)
}

/** Under a finger at its edge, the phone itself has moved the page or sheet away: it mustn't move once more. */
async function endMotions() {
  await nextTick()
  for (const motion of document.getAnimations())
    if (motion.effect?.getComputedTiming().endTime !== Infinity) motion.finish()
}

interface Follower {
  /** The member went back or forward. */
  moved: (entry: Entry, isBack: boolean) => void
  /** The member typed an address into the bar, or pasted it. */
  typed: (address: string) => void
}

/** Gives the entry that a reload has left, and tells from now on where the member goes. */
export function followHistory({ moved, typed }: Follower): Entry | undefined {
  // Older iPhones don't tell, and nearly always have.
  addEventListener('popstate', ({ state, hasUAVisualTransition: isShown = isIos }) => {
    if (ownStep) {
      ownStep = false
      return
    }
    const before = position
    position = isEntry(state) ? state.position : before + 1
    if (isEntry(state)) moved(state, position < before)
    else typed(typedAddress())
    if (isShown) void endMotions()
  })
  // After "back" from another site, phones show the app as it was when it was left. Only a restart brings what was
  // written, sent or changed since; without a network it would bring nothing.
  addEventListener('pageshow', ({ persisted }) => {
    if (persisted && navigator.onLine) void restartApp()
    else if (persisted) addEventListener('online', restartApp)
  })
  const { state } = history
  if (!isEntry(state)) return
  position = state.position
  return state
}

export const typedAddress = () => location.hash.slice(1)
