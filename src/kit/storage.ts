/** What the phone can't keep, since its storage is full or closed to the app. It lasts until the app ends. */
const unkept = new Map<string, string>()
const phone = storageOf('localStorage')

/** Nothing where the browser keeps it from the app. */
export function storageOf(place: 'localStorage' | 'sessionStorage') {
  try {
    return window[place]
  } catch {
    return undefined
  }
}

const expiryOf = (name: string) => `${name}_expire`

/** A damaged record reads as missing, so that it costs nothing but itself; so does one that was emptied. */
function read(name: string) {
  try {
    const value: unknown = JSON.parse(unkept.get(name) ?? phone?.getItem(name) ?? '""')
    return value === '' ? undefined : value
  } catch {
    return undefined
  }
}

function write(name: string, value: unknown) {
  const text = JSON.stringify(value) ?? '""'
  unkept.delete(name)
  if (keep(name, text)) return
  // Whatever has an end is a copy: the app can do without it.
  const names = new Set(storageKeys())
  for (const key of names) if (key !== name && names.has(expiryOf(key))) removeItem(key)
  if (keep(name, text)) return
  phone?.removeItem(name)
  unkept.set(name, text)
}

function keep(name: string, text: string) {
  try {
    phone?.setItem(name, text)
    return !!phone
  } catch {
    return false
  }
}

/**
 * Something that the phone keeps, as JSON. Whoever keeps it makes this once, and exports it where others need it, too:
 * it is the only way to what lies under the name. Members' phones hold some for years, and pages outside the app write
 * some: the names stay.
 */
export const phoneItem = <Value>(name: string) => ({
  name,
  get(): Value | undefined {
    const end = read(expiryOf(name))
    if (end !== undefined && Date.now() >= Number(end)) removeItem(name)
    return read(name) as Value | undefined
  },
  /** Without `seconds` it stays until it is removed. */
  set(value: Value, seconds?: number) {
    if (seconds) write(expiryOf(name), Date.now() + seconds * 1000)
    else remove(expiryOf(name))
    write(name, value)
  },
  remove: () => removeItem(name),
})

function remove(key: string) {
  unkept.delete(key)
  phone?.removeItem(key)
}

export function removeItem(name: string) {
  remove(name)
  remove(expiryOf(name))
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
