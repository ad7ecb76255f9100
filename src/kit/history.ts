/**
 * The browser's history. It has an entry for each page, and one for each layer that "back" closes before its page. Each
 * entry holds all pages that were open, so that back, forward and reload find them again.
 */
export interface Entry {
  /** Counted from the first one of the app. */
  position: number
  /** From the lowest. */
  pages: { id: string; address: string; position: number }[]
}

const isEntry = (state: unknown): state is Entry =>
  typeof state === 'object' && state !== null && 'pages' in state && 'position' in state

let position = 0
let steps = Promise.resolve()
let ownStep = false

/** Where the app stands. */
export const historyPosition = () => position

/** The browser moves in its own time: our steps wait for each other. */
const step = (task: () => void | Promise<unknown>) => {
  steps = steps.then(task).then(
    () => {},
    (error: unknown) => console.error(error),
  )
}

/** Without an address the browser's bar keeps what it shows. */
export function addEntry(pages: Entry['pages'], address?: string) {
  position += 1
  const entry = { position, pages }
  step(() => history.pushState(entry, '', address))
}
export function changeEntry(pages: Entry['pages'], address?: string) {
  const entry = { position, pages }
  step(() => history.replaceState(entry, '', address))
}

/** Only once the browser stands where the app does: on its way to another entry it would open the wrong pages. */
export const restartApp = () => step(() => location.reload())

export function moveTo(target: number) {
  const distance = target - position
  position = target
  if (distance) step(() => travel(distance, target))
}

async function travel(distance: number, target: number, tries = 10) {
  ownStep = true
  await new Promise(resolve => {
    addEventListener('popstate', resolve, { once: true })
    jump(distance)
    // A browser may have dropped the entry; the next step must not wait for ever. But a busy phone takes its time, and
    // a step that is taken twice leads out of the app. Many short waits: a phone that stood still begins with the rest.
    const wait = (times: number) => (times ? setTimeout(() => wait(times - 1), 100) : resolve(undefined))
    wait(20)
  })
  ownStep = false
  // A web page shown in a frame adds entries of its own between ours.
  const { state } = history
  if (tries && isEntry(state) && state.position !== target)
    await travel(target - state.position, target, tries - 1)
}

/** Newer browsers pass over the entries that a web page in a frame has added between ours. */
function jump(distance: number) {
  if ('navigation' in window) {
    const { currentEntry } = navigation
    const entry = currentEntry && navigation.entries()[currentEntry.index + distance]
    if (entry) return void navigation.traverseTo(entry.key).finished?.catch(() => {})
  }
  history.go(distance)
}

interface Follower {
  /** The member went back or forward. */
  moved: (entry: Entry, isBack: boolean) => void
  /** The member typed an address into the bar, or pasted it. */
  typed: (address: string) => void
}

/** Gives the entry that a reload has left, and tells from now on where the member goes. */
export function followHistory({ moved, typed }: Follower): Entry | undefined {
  addEventListener('popstate', ({ state }) => {
    if (ownStep) {
      ownStep = false
      return
    }
    const before = position
    position = isEntry(state) ? state.position : before + 1
    if (isEntry(state)) moved(state, position < before)
    else typed(typedAddress())
  })
  const { state } = history
  if (!isEntry(state)) return
  position = state.position
  return state
}

export const typedAddress = () => location.hash.slice(1)
