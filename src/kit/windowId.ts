import { randomId } from './device'
import { onAppHide, onAppShow } from './life'
import { phoneItem, storageOf } from './storage'

const storage = 'window'
/** Without it, a reload counts as a new window. */
const session = storageOf('sessionStorage')

/** Names this window, also after a reload: phones end hidden windows, and load them anew when they are looked at. */
export const windowId = session?.getItem(storage) ?? randomId()

/** A member who copies a window copies its session, too: the name lies there only while nobody sees the window. */
function note() {
  if (document.hidden) session?.setItem(storage, windowId)
  else session?.removeItem(storage)
}
note()
onAppHide(note)
onAppShow(note)

/** Each window holds a lock with its name: the browser frees it when the window is gone, however it has ended. */
const lockOf = (id: string) => `window ${id}`
/** The locks of all windows that are there. Nothing where the browser has no locks, as without HTTPS. */
let locks: Set<string | undefined> | undefined

/** Asks which windows are there. Every touch has it asked anew, so that what a tap opens knows. */
export async function lookForWindows() {
  try {
    const { held = [] } = await navigator.locks.query()
    locks = new Set(held.map(({ name }) => name))
  } catch {
    locks = undefined
  }
}
async function holdLock() {
  try {
    await navigator.locks.request(lockOf(windowId), () => new Promise(() => {}))
  } catch {
    // Nobody can tell by it then.
  }
}
void holdLock()
onAppShow(lookForWindows)
addEventListener('pointerdown', lookForWindows)

const fewMinutes = 300_000
/** Whether another window is there. Where nobody knows, it counts as gone some minutes after its last sign, in ms. */
export function isThere(id: string, lastSign: number) {
  if (id === windowId) return false
  return locks ? locks.has(lockOf(id)) : Date.now() - lastSign < fewMinutes
}

const day = 86_400

/** A `phoneItem` of which each window has its own. A new window finds what any has written last. */
export function windowItem<Value>(name: string) {
  const last = phoneItem<Value>(name)
  const own = phoneItem<Value>(`${name}@${windowId}`)
  return {
    get: () => own.get() ?? last.get(),
    set(value: Value) {
      own.set(value, day)
      last.set(value)
    },
    remove() {
      own.remove()
      last.remove()
    },
  }
}
