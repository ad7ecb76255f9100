import { randomId } from './device'
import { onAppHide, onAppShow } from './life'
import { phoneItem } from './storage'

const storage = 'window'

/** Some browsers keep it from the app: a reload counts as a new window then. */
function openSession() {
  try {
    return sessionStorage
  } catch {
    return undefined
  }
}
const session = openSession()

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
