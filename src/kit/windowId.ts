import { randomId } from './device'
import { onAppHide, onAppShow } from './life'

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
