import type { StoredItems } from '@/kept'

let makeRoom = () => {}

/** The handler drops what the app can do without when a record no longer fits. */
export function onStorageFull(handler: () => void) {
  makeRoom = handler
}

/** What the phone can't keep lasts until the app ends: its storage may be full, or closed to the app. */
const unkept = new Map<string, string>()
const phone = openStorage()

function openStorage(): Storage | null {
  try {
    return localStorage
  } catch {
    return null
  }
}

const textOf = (key: string) => unkept.get(key) ?? phone?.getItem(key)

/**
 * The phone's key-value store: any JSON value comes back with its type, a missing key as the empty text.
 * A damaged record reads as missing, so that it costs nothing but itself.
 */
export function getItem<Name extends keyof StoredItems>(key: Name): StoredItems[Name] | '' {
  const text = textOf(key)
  if (!text) return ''
  try {
    return JSON.parse(text)
  } catch {
    return ''
  }
}

export function setItem<Name extends keyof StoredItems>(key: Name, value: StoredItems[Name]) {
  const text = JSON.stringify(value) ?? '""'
  unkept.delete(key)
  if (keep(key, text)) return
  if (phone) makeRoom()
  if (keep(key, text)) return
  removeItem(key)
  unkept.set(key, text)
}

function keep(key: string, text: string) {
  try {
    phone?.setItem(key, text)
    return phone !== null
  } catch {
    return false
  }
}

export function removeItem(key: string) {
  unkept.delete(key)
  phone?.removeItem(key)
}

/** What the kit keeps in place of the phone itself, such as the device's id, outlives every wipe. */
const isOwn = (key: string) => key.startsWith('kit.')

export const storageKeys = () => [...Object.keys(phone ?? {}), ...unkept.keys()].filter(key => !isOwn(key))

export const clearStorage = () => storageKeys().forEach(removeItem)

/** Another window has written these keys, and all that belongs with them: halfway, nobody can tell what it means. */
export function onChangedElsewhere(isMeant: (key: string) => boolean, listener: (keys: string[]) => void) {
  let settled: ReturnType<typeof setTimeout>
  const changed: string[] = []
  window.addEventListener('storage', ({ key }) => {
    if (!key || !isMeant(key)) return
    changed.push(key)
    clearTimeout(settled)
    settled = setTimeout(() => listener(changed.splice(0)), 200)
  })
}
