import { type Reactive, reactive, ref, watch } from 'vue'
import { isRecord } from '@/api/habits'
import { writingPrefix as prefix } from '@/api/wipes'
import { onAppHide, onAppShow } from '@/kit/life'
import { onChangedElsewhere, phoneItem, removeItem, storageKeys } from '@/kit/storage'
import { windowId } from '@/kit/windowId'
import { getUserId } from '@/api/tokens'

/** When each window has changed a text last that is now in it. */
type Changes = Record<string, number>

interface KeptWriting<Writing = unknown> {
  time: number
  /** Missing once it was sent or given up. */
  writing?: Writing
  /** The writing outlives a logout, too: without it a member would lose money. */
  isOwed?: boolean
  changed?: Changes
  /** It was given up in another window. Whoever still has it open may go on with it. */
  isGivenUp?: boolean
}

const month = 30 * 86_400_000

/** A writing that a page has open. */
interface Open {
  writing: object
  /** As the phone has it. */
  stored: string
  time: number
  changed: Changes
}
/** Writings that have changed since the phone last stored them, which it does once a second. */
const unsaved = new Map<string, Open>()
/** Writings that the phone must not store: see `heldUntilRestart`. */
const held = new Map<string, object>()
let timer: ReturnType<typeof setTimeout> | undefined

function save() {
  clearTimeout(timer)
  timer = undefined
  for (const [key, open] of unsaved) {
    const stored = JSON.stringify(open.writing)
    const time = Date.now()
    if (stored !== open.stored)
      Object.assign(open, { stored, time, changed: { ...open.changed, [windowId]: time } })
    itemOf(key).set({ time: open.time, writing: open.writing, changed: open.changed })
  }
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

/**
 * Every window has a copy of its own, named after the window, so that two don't write over each other. Earlier versions
 * of the app had one for all.
 */
const ownCopy = (key: string) => `${key}@${windowId}`
const copiesOf = (key: string) => storageKeys().filter(one => one === key || one.startsWith(`${key}@`))
const changesOf = ({ changed, time }: KeptWriting): Changes => changed ?? { '': time }

/** This window's copy, or else the newest; none that is older than what this window has sent. */
function findCopy<Writing>(key: string) {
  const own = itemOf<Writing>(ownCopy(key)).get()
  if (own?.writing) return own
  return copiesOf(key)
    .flatMap(copy => itemOf<Writing>(copy).get() ?? [])
    .filter(({ writing, time }) => writing && time > (own?.time ?? 0))
    .sort((one, other) => other.time - one.time)[0]
}

const plain = (text: unknown) => (typeof text === 'string' ? text.replace(/<[^>]*>/g, '') : '')
/** Whether a member has gone on with a text, and hasn't written another one over it: it begins as before. */
function goesOn(now: unknown, before: unknown): boolean {
  const text = plain(before)
  if (typeof before !== 'object' || !before)
    return plain(now).startsWith(text.slice(0, Math.ceil(text.length / 2)))
  return Object.entries(before).every(([key, part]) => goesOn(Object(now)[key], part))
}

/** Ends a text here, and in all windows that have the same or an earlier state of it. */
function end(key: string, isGivenUp?: boolean) {
  save()
  const ended = itemOf(ownCopy(key)).get() ?? itemOf(key).get()
  if (!ended?.writing) return
  const changed = changesOf(ended)
  const time = Date.now()
  for (const copy of copiesOf(key.replace(/@\w+$/, ''))) {
    const other = itemOf(copy).get() ?? ended
    const isEarlier = Object.entries(changesOf(other)).every(([at, change]) => change <= (changed[at] ?? 0))
    if (isEarlier && goesOn(ended.writing, other.writing)) itemOf(copy).set({ time, isGivenUp })
  }
  changes.value++
}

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
// A window that stood still hears of nothing.
onAppShow(() => changes.value++)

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

/** Names this window's copy of a writing, for whoever ends it later, maybe in another window. */
export const copyName = ownCopy

export const lastWriting = <Writing>(name: string) => findCopy<Writing>(keyOf(name))?.writing

/** Ends a writing that was sent, however it is kept. */
export function dropWriting(name: string) {
  dropHeld(name)
  end(keyOf(name))
}

/**
 * What a member is writing. It outlives the page, the app and the login, and is given back to that member only, until
 * it is dropped: when it was sent, or isn't wanted any more. Change it in place. When another window has sent the same
 * text, it begins anew, or `sentElsewhere` sees to it.
 */
export function useWritingUntilSent<Writing extends object>(sentElsewhere?: () => void) {
  const writing = ref<Writing>()
  let owner = ownPrefix()
  let opened: string | undefined
  let shown: Open
  let atFirst = ''
  /** A guest's page may still be open after their login: the writing is the member's then. */
  const ownKey = (name: string) => `${owner === guestPrefix ? ownPrefix() : owner}${name}`
  const keep = (now?: Writing) => {
    if (!now || opened === undefined) return
    shown.writing = now
    unsaved.set(ownCopy(ownKey(opened)), shown)
    timer ??= setTimeout(save, 1000)
  }
  watch(writing, keep, { deep: true, flush: 'sync' })

  /**
   * Goes on with what is kept under a name, or begins with `start`; tells whether something was kept. `empty` has what
   * every writing of its kind has.
   */
  function open(name: string, empty: Writing, start = empty) {
    save()
    for (const old of keysOf(prefix)) if (Date.now() - timeOf(old) > month) forget(old)
    owner = ownPrefix()
    opened = name
    atFirst = JSON.stringify(start)
    const key = ownCopy(keyOf(name))
    const kept = findCopy<Writing>(keyOf(name))
    shown = { writing: start, stored: '', time: kept?.time ?? 0, changed: kept ? changesOf(kept) : {} }
    writing.value = kept?.writing ? (completed(kept.writing, empty) as Writing) : start
    // Opening it has changed nothing yet.
    unsaved.delete(key)
    if (!kept) return false
    shown.stored = JSON.stringify(writing.value)
    itemOf(key).set({ ...kept, changed: shown.changed })
    return true
  }

  watch(changes, () => {
    const key = ownCopy(ownKey(opened ?? ''))
    const own = itemOf(key).get()
    if (opened === undefined || !writing.value || unsaved.has(key) || !own || own.writing) return
    // As old as the answer there, where it mustn't come up again.
    if (own.isGivenUp) itemOf(key).set({ time: own.time, writing: writing.value, changed: shown.changed })
    else if (sentElsewhere) sentElsewhere()
    else open(opened, JSON.parse(atFirst) as Writing)
  })

  return {
    /** Nothing while none is open. */
    writing,
    open,

    /** Stores the writing on the phone now, changed or not. */
    keep() {
      keep(writing.value)
      save()
    },

    close: () => void (writing.value = undefined),

    drop(name: string, { isGivenUp = false } = {}) {
      if (opened === name) writing.value = undefined
      end(ownKey(name), isGivenUp)
    },
  }
}
