import { type Reactive, reactive, ref, watch } from 'vue'
import { isRecord } from '@/api/habits'
import { keptWriting as prefix } from '@/api/storageCache'
import { onAppHide } from '@/kit/life'
import type { Writings } from '@/kept'
import { getItem, onChangedElsewhere, removeItem, setItem, storageKeys } from '@/kit/storage'
import { getUserId } from '@/api/tokens'

export interface KeptWriting {
  time: number
  writing: unknown
  /** The writing outlives a logout, too: without it a member would lose money. */
  isOwed?: boolean
}

type Name = keyof Writings
type Key = `writing.${string}`

const month = 30 * 86_400_000

/** Writings that have changed since the phone last stored them, which it does once a second. */
const unsaved = new Map<Key, object>()
/** Writings that the phone must not store: see `heldUntilRestart`. */
const held = new Map<string, object>()
let timer: ReturnType<typeof setTimeout> | undefined

function save() {
  clearTimeout(timer)
  timer = undefined
  for (const [key, writing] of unsaved) setItem(key, { time: Date.now(), writing })
  unsaved.clear()
}
onAppHide(save)

function forget(key: Key) {
  unsaved.delete(key)
  removeItem(key)
}

const ownPrefix = () => `${prefix}${getUserId()}.` as const
const guestPrefix = `${prefix}false.` as const
const keyOf = (name: Name): Key => `${ownPrefix()}${name}`
const keysOf = (start: Key) => storageKeys().filter((key): key is Key => key.startsWith(start))
const read = (key: Key) => getItem(key) || undefined
const timeOf = (key: Key) => Number(read(key)?.time ?? 0)

/** Drops what a member was writing when they log out. When a login only expires, it stays. */
export function endWriting() {
  save()
  for (const key of keysOf(ownPrefix())) if (!read(key)?.isOwed) forget(key)
  for (const key of held.keys()) if (key.startsWith(ownPrefix())) held.delete(key)
}

/** Gives a guest's writing to the member as whom they log in. Of two texts for the same thing the newer stays. */
export function takeOverWriting() {
  const own = ownPrefix()
  if (own === guestPrefix) return
  save()
  for (const key of keysOf(guestPrefix)) {
    const name: Key = `${own}${key.slice(guestPrefix.length)}`
    const writing = read(key)
    if (writing && writing.time > timeOf(name)) setItem(name, writing)
    forget(key)
  }
  for (const [key, writing] of held) {
    if (!key.startsWith(guestPrefix)) continue
    const name = own + key.slice(guestPrefix.length)
    if (!held.has(name)) held.set(name, writing)
    held.delete(key)
  }
}

/** Counts the changes of single records, also those in other windows. */
const changes = ref(0)
onChangedElsewhere(
  key => key.startsWith(prefix),
  () => changes.value++,
)

/**
 * Single records that are kept like writings, but at once and without a page that has them open. Pages may read them as
 * they read refs.
 */
export const keptRecords = {
  get<Kind extends Name>(name: Kind) {
    void changes.value
    save()
    return read(keyOf(name))?.writing as Writings[Kind] | undefined
  },
  /** All records whose names begin with `start`. */
  all<Kind extends Name>(start: Kind) {
    void changes.value
    return keysOf(keyOf(start)).flatMap(key => (read(key)?.writing as Writings[Kind] | undefined) ?? [])
  },
  put<Kind extends Name>(name: Kind, writing: Writings[Kind], { isOwed = false } = {}) {
    setItem(keyOf(name), { time: Date.now(), writing, isOwed })
    changes.value++
  },
  drop(name: Name) {
    forget(keyOf(name))
    changes.value++
  },
}

/**
 * For numbers and papers that the phone must not keep: their member finds them again after "back" and after another
 * login, but not once the app has ended. Everybody who asks for the same name gets the same writing.
 */
export function heldUntilRestart<Kind extends Name>(name: Kind, empty: () => Writings[Kind]) {
  const writing = held.get(keyOf(name)) ?? reactive(empty())
  held.set(keyOf(name), writing)
  return writing as Reactive<Writings[Kind]>
}
/** Call it once the writing was sent, or isn't wanted any more. */
export const dropHeld = (name: Name) => held.delete(keyOf(name))

/** Adds the fields, at any depth, that a writing lacks because an earlier version of the app has kept it. */
function completed(kept: unknown, empty: unknown): unknown {
  if (kept === undefined) return empty
  if (!isRecord(kept) || !isRecord(empty)) return kept
  const names = Object.keys({ ...empty, ...kept })
  return Object.fromEntries(names.map(name => [name, completed(kept[name], empty[name])]))
}

/** Drops a writing, however it is kept. */
export function dropWriting(name: Name) {
  dropHeld(name)
  keptRecords.drop(name)
}

/**
 * What a member is writing. It outlives the page, the app and the login, and is given back to that member only,
 * until it is dropped: when it was sent, or isn't wanted any more. Change it in place.
 */
export function useWritingUntilSent<Kind extends Name>() {
  type Writing = Writings[Kind]
  const writing = ref<Writing>()
  let owner = ownPrefix()
  let opened: Kind | undefined
  /** A guest's page may still be open after their login: the writing is the member's then. */
  const ownKey = (name: Kind): Key => `${owner === guestPrefix ? ownPrefix() : owner}${name}`
  const keep = (now?: Writing) => {
    if (!now || opened === undefined) return
    unsaved.set(ownKey(opened), now)
    timer ??= setTimeout(save, 1000)
  }
  watch(writing, keep, { deep: true, flush: 'sync' })

  return {
    /** Nothing while none is open. */
    writing,

    /**
     * Goes on with what is kept under a name, or begins with `start`; tells whether something was kept. `empty` has
     * what every writing of its kind has.
     */
    open(name: Kind, empty: Writing, start = empty) {
      save()
      for (const old of keysOf(prefix)) if (Date.now() - timeOf(old) > month) forget(old)
      owner = ownPrefix()
      opened = name
      const kept = keptRecords.get(name)
      writing.value = kept ? (completed(kept, empty) as Writing) : start
      // Opening it has changed nothing yet.
      unsaved.delete(ownKey(name))
      return !!kept
    },

    /** Stores the writing on the phone now, changed or not. */
    keep() {
      keep(writing.value)
      save()
    },

    close: () => void (writing.value = undefined),

    drop(name: Kind) {
      if (opened === name) writing.value = undefined
      forget(ownKey(name))
    },
  }
}
