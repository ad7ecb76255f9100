import type { StoredItems } from '@/kept'

let makeRoom = () => {}

/** Registers the handler that makes room when a record no longer fits: it drops what the app can do without. */
export function onStorageFull(handler: () => void) {
  makeRoom = handler
}

/** What the phone can't keep, since its storage is full or closed to the app. It lasts until the app ends. */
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

/** What the kit itself keeps, such as the device's id, stays when everything else is cleared. */
const isOwn = (key: string) => key.startsWith('kit.')

export const storageKeys = () => [...Object.keys(phone ?? {}), ...unkept.keys()].filter(key => !isOwn(key))

export const clearStorage = () => storageKeys().forEach(removeItem)

/** Calls back when another window has written any of these keys; a moment later, so that the rest is written, too. */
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
