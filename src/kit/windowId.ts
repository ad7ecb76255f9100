import { randomId } from './device'
import { onAppHide, onAppShow } from './life'
import { phoneItem } from './storage'

const storage = 'window'

function idLeft() {
  try {
    const left = sessionStorage.getItem(storage)
    if (!document.hidden) sessionStorage.removeItem(storage)
    return left
  } catch {
    return null
  }
}

/**
 * Names this window, also after a reload. It is noted only while nobody sees the window: a copy that a member makes of
 * it would have the same name otherwise.
 */
export const windowId = idLeft() ?? randomId()

onAppHide(() => {
  try {
    sessionStorage.setItem(storage, windowId)
  } catch {
    // Without storage a reload counts as a new window.
  }
})
onAppShow(idLeft)

const day = 86_400

/** A `phoneItem` that two windows don't write over each other. A new window finds what was written last. */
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
