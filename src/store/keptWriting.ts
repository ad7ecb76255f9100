import { type Reactive, reactive, ref, watch } from 'vue'
import { keptWriting as prefix } from '@/api/storageCache'
import { onAppHide } from '@/kit/life'
import { getItem, removeItem, setItem, storageKeys } from '@/kit/storage'
import { getUserId } from './member'

interface Kept<Writing> {
  time: number
  writing: Writing
  /** It outlives a logout, too: without it a member would lose money. */
  isOwed?: boolean
}

const month = 30 * 86_400_000

/** Changed since it was last written to the phone: once a second is enough. */
const unsaved = new Map<string, object>()
/** What the phone must not keep. */
const held = new Map<string, object>()
let timer: ReturnType<typeof setTimeout> | undefined

function save() {
  clearTimeout(timer)
  timer = undefined
  for (const [key, writing] of unsaved) setItem(key, { time: Date.now(), writing })
  unsaved.clear()
}
onAppHide(save)

function forget(key: string) {
  unsaved.delete(key)
  removeItem(key)
}

const keysOf = (member: string) => storageKeys().filter(key => key.startsWith(member))
const ownPrefix = () => `${prefix}${getUserId()}.`
const guestPrefix = `${prefix}false.`
const timeOf = (key: string) => Number((getItem<Kept<unknown>>(key) || undefined)?.time ?? 0)

/** For a member who logs out. An expired login leaves what was being written. */
export function endWriting() {
  save()
  for (const key of keysOf(ownPrefix())) if (!(getItem<Kept<unknown>>(key) || undefined)?.isOwed) forget(key)
  for (const key of held.keys()) if (key.startsWith(ownPrefix())) held.delete(key)
}

/** What a guest has written belongs to the member as whom they log in; of two texts for the same, the newer stays. */
export function takeOverWriting() {
  const own = ownPrefix()
  if (own === guestPrefix) return
  save()
  for (const key of keysOf(guestPrefix)) {
    const kept = timeOf(own + key.slice(guestPrefix.length))
    if (timeOf(key) > kept) setItem(own + key.slice(guestPrefix.length), getItem(key))
    forget(key)
  }
  for (const [key, writing] of held) {
    if (!key.startsWith(guestPrefix)) continue
    const name = own + key.slice(guestPrefix.length)
    if (!held.has(name)) held.set(name, writing)
    held.delete(key)
  }
}

/** Single records that are kept like writings, but at once and without a page that has them open. */
export const keptRecords = {
  get<Value>(name: string) {
    save()
    return (getItem<Kept<Value>>(ownPrefix() + name) || undefined)?.writing
  },
  /** Those whose names begin like this. */
  all<Value>(start: string) {
    const kept = keysOf(ownPrefix() + start).map(key => getItem<Kept<Value>>(key) || undefined)
    return kept.flatMap(one => (one ? [one.writing] : []))
  },
  put: (name: string, writing: object, { isOwed = false } = {}) =>
    setItem(ownPrefix() + name, { time: Date.now(), writing, isOwed }),
  drop: (name: string) => forget(ownPrefix() + name),
}

/**
 * For numbers and papers that the phone must not keep: their member finds them again after "back" and after another
 * login, but not once the app has ended. Everybody who asks for the same name gets the same writing.
 */
export function heldWriting<Writing extends object>(name: string, empty: () => Writing): Reactive<Writing> {
  const key = ownPrefix() + name
  const writing = held.get(key) ?? reactive(empty())
  held.set(key, writing)
  return writing as Reactive<Writing>
}
/** Once it was sent, or isn't wanted any more. */
export const dropHeld = (name: string) => held.delete(ownPrefix() + name)

/** For whoever knows only the name. */
export function dropWriting(name: string) {
  dropHeld(name)
  keptRecords.drop(name)
}

/**
 * What a member is writing. It outlives the page, the app and the login, and is given back to that member only,
 * until it is dropped: when it was sent, or isn't wanted any more. Change it in place.
 */
export function useKeptWriting<Writing extends object>() {
  const writing = ref<Writing>()
  let owner = ''
  let opened = ''
  /** The page of a guest may still be open once they have logged in. */
  const keyOf = (name: string) => (owner === guestPrefix ? ownPrefix() : owner) + name
  const keep = (now?: Writing) => {
    if (!now) return
    unsaved.set(keyOf(opened), now)
    timer ??= setTimeout(save, 1000)
  }
  watch(writing, keep, { deep: true, flush: 'sync' })

  return {
    /** Nothing while none is open. */
    writing,

    /** Goes on with what is kept under a name, or begins with an empty one; tells whether something was kept. */
    open(name: string, empty: Writing) {
      save()
      for (const old of keysOf(prefix)) if (Date.now() - timeOf(old) > month) forget(old)
      owner = ownPrefix()
      opened = name
      const key = keyOf(name)
      const kept = (getItem<Kept<Writing>>(key) || undefined)?.writing
      writing.value = { ...empty, ...kept }
      // Only opened so far.
      unsaved.delete(key)
      return !!kept
    },

    /** Writes it to the phone now, changed or not. */
    keep() {
      keep(writing.value)
      save()
    },

    close: () => void (writing.value = undefined),

    drop(name: string) {
      if (opened === name) writing.value = undefined
      forget(keyOf(name))
    },
  }
}
