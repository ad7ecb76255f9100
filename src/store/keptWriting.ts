import { type Reactive, reactive, ref, watch } from 'vue'
import { isRecord } from '@/api/habits'
import { writingPrefix as prefix } from '@/api/wipes'
import { onAppHide } from '@/kit/life'
import { onChangedElsewhere, phoneItem, removeItem, storageKeys } from '@/kit/storage'
import { getUserId } from '@/api/tokens'

interface KeptWriting<Writing = unknown> {
  time: number
  writing: Writing
  /** The writing outlives a logout, too: without it a member would lose money. */
  isOwed?: boolean
}

const month = 30 * 86_400_000

/** Writings that have changed since the phone last stored them, which it does once a second. */
const unsaved = new Map<string, object>()
/** Writings that the phone must not store: see `heldUntilRestart`. */
const held = new Map<string, object>()
let timer: ReturnType<typeof setTimeout> | undefined

function save() {
  clearTimeout(timer)
  timer = undefined
  for (const [key, writing] of unsaved) itemOf(key).set({ time: Date.now(), writing })
  unsaved.clear()
}
onAppHide(save)

function forget(key: string) {
  unsaved.delete(key)
  removeItem(key)
}

const ownPrefix = () => `${prefix}${getUserId()}.`
const guestPrefix = `${prefix}false.`
const keyOf = (name: string) => `${ownPrefix()}${name}`
const keysOf = (start: string) => storageKeys().filter(key => key.startsWith(start))
const itemOf = <Writing>(key: string) => phoneItem<KeptWriting<Writing>>(key)
const timeOf = (key: string) => Number(itemOf(key).get()?.time ?? 0)

/** Drops what a member was writing when they log out. When a login only expires, it stays. */
export function endWriting() {
  save()
  for (const key of keysOf(ownPrefix())) if (!itemOf(key).get()?.isOwed) forget(key)
  for (const key of held.keys()) if (key.startsWith(ownPrefix())) held.delete(key)
}

/** Gives a guest's writing to the member as whom they log in. Of two texts for the same thing the newer stays. */
export function takeOverWriting() {
  const own = ownPrefix()
  if (own === guestPrefix) return
  save()
  for (const key of keysOf(guestPrefix)) {
    const name = own + key.slice(guestPrefix.length)
    const writing = itemOf(key).get()
    if (writing && writing.time > timeOf(name)) itemOf(name).set(writing)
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
 * A single record that is kept like a writing, but at once and without a page that has it open. Pages may read it as
 * they read a ref.
 */
export const keptRecord = <Value>(name: string) => ({
  get() {
    void changes.value
    save()
    return itemOf<Value>(keyOf(name)).get()?.writing
  },
  put(writing: Value, { isOwed = false } = {}) {
    itemOf(keyOf(name)).set({ time: Date.now(), writing, isOwed })
    changes.value++
  },
  drop() {
    forget(keyOf(name))
    changes.value++
  },
})

/** All records whose names begin with `start`. */
export function keptRecords<Value>(start: string) {
  void changes.value
  return keysOf(keyOf(start)).flatMap(key => itemOf<Value>(key).get()?.writing ?? [])
}

/**
 * For numbers and papers that the phone must not keep: their member finds them again after "back" and after another
 * login, but not once the app has ended. Everybody who asks for the same name gets the same writing.
 */
export function heldUntilRestart<Writing extends object>(name: string, empty: () => Writing) {
  const writing = held.get(keyOf(name)) ?? reactive(empty())
  held.set(keyOf(name), writing)
  return writing as Reactive<Writing>
}
/** Call it once the writing was sent, or isn't wanted any more. */
export const dropHeld = (name: string) => held.delete(keyOf(name))

/** Adds the fields, at any depth, that a writing lacks because an earlier version of the app has kept it. */
function completed(kept: unknown, empty: unknown): unknown {
  if (kept === undefined) return empty
  if (!isRecord(kept) || !isRecord(empty)) return kept
  const names = Object.keys({ ...empty, ...kept })
  return Object.fromEntries(names.map(name => [name, completed(kept[name], empty[name])]))
}

/** Drops a writing, however it is kept. */
export function dropWriting(name: string) {
  dropHeld(name)
  keptRecord(name).drop()
}

/**
 * What a member is writing. It outlives the page, the app and the login, and is given back to that member only,
 * until it is dropped: when it was sent, or isn't wanted any more. Change it in place.
 */
export function useWritingUntilSent<Writing extends object>() {
  const writing = ref<Writing>()
  let owner = ownPrefix()
  let opened: string | undefined
  /** A guest's page may still be open after their login: the writing is the member's then. */
  const ownKey = (name: string) => `${owner === guestPrefix ? ownPrefix() : owner}${name}`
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
    open(name: string, empty: Writing, start = empty) {
      save()
      for (const old of keysOf(prefix)) if (Date.now() - timeOf(old) > month) forget(old)
      owner = ownPrefix()
      opened = name
      const kept = keptRecord<Writing>(name).get()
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

    drop(name: string) {
      if (opened === name) writing.value = undefined
      forget(ownKey(name))
    },
  }
}
