let makeRoom = () => {}

/** The handler drops what the app can do without when a record no longer fits. */
export function onStorageFull(handler: () => void) {
  makeRoom = handler
}

/**
 * The phone's key-value store: any JSON value comes back with its type, a missing key as the empty text.
 * A damaged record reads as missing, so that it costs nothing but itself.
 */
export function getItem<Value = string>(key: string): Value | '' {
  const text = localStorage.getItem(key)
  if (text === null) return ''
  try {
    return JSON.parse(text) as Value
  } catch {
    return ''
  }
}

export function setItem(key: string, value: unknown) {
  const text = JSON.stringify(value) ?? '""'
  try {
    localStorage.setItem(key, text)
  } catch {
    makeRoom()
    localStorage.setItem(key, text)
  }
}

export const removeItem = (key: string) => localStorage.removeItem(key)

/** What the kit keeps in place of the phone itself, such as the device's id, outlives every wipe. */
const isOwn = (key: string) => key.startsWith('kit.')

export const storageKeys = () => Object.keys(localStorage).filter(key => !isOwn(key))

export const clearStorage = () => storageKeys().forEach(removeItem)
