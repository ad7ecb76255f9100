import { type Reactive, reactive, ref, watch } from 'vue'
import { isRecord } from '@/api/habits'
import { writingPrefix as prefix } from '@/api/wipes'
import { onAppHide, onAppShow } from '@/kit/life'
import { onChangedElsewhere, phoneItem, removeItem, storageKeys } from '@/kit/storage'
import { windowId } from '@/kit/windowId'
import { getUserId } from '@/api/tokens'

interface KeptWriting<Writing = unknown> {
  /** Of its last change. */
  time: number
  /** Missing once it was sent or given up. */
  writing?: Writing
  /** The writing outlives a logout, too: without it a member would lose money. */
  isOwed?: boolean
  /** The window that has gone on with it since its last change: a third one doesn't begin with it, too. */
  takenBy?: string
  /** The window from which it came, until it is changed here. */
  takenFrom?: string
}

const month = 30 * 86_400_000

/** Open writings that the phone may not have as they are now. It stores them once a second. */
const unsaved = new Map<string, { time: number; writing: object }>()
/** Writings that the phone must not store: see `heldUntilRestart`. */
const held = new Map<string, object>()
let timer: ReturnType<typeof setTimeout> | undefined

function save() {
  clearTimeout(timer)
  timer = undefined
  for (const [key, now] of unsaved) {
    const { time = 0, writing } = itemOf(key).get() ?? {}
    const wasEnded = !writing && time > now.time
    if (!wasEnded && JSON.stringify(now.writing) !== JSON.stringify(writing)) itemOf(key).set(now)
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

/**
 * The copy with which this window goes on: its own, or else the newest that no other window has gone on with. Phones
 * end windows as they like, so nobody knows which of the others are still there.
 */
function findCopy<Writing>(key: string) {
  const at = ownCopy(key)
  const own = itemOf<Writing>(at).get()
  if (own?.writing) return { at, ...own }
  return copiesOf(key)
    .map(at => ({ at, time: 0, ...itemOf<Writing>(at).get() }))
    .filter(({ writing, time, takenBy }) => writing && !takenBy && time > (own?.time ?? 0))
    .sort((one, other) => other.time - one.time)[0]
}

const withoutTags = (text: unknown) => (typeof text === 'string' ? text.replace(/<(?!img)[^>]*>/g, '') : '')
/**
 * Whether all texts of a writing stand in another one, too. Where that one has gone on from there, half of each will do:
 * the rest has been mended.
 */
function isPartOf(whole: unknown, part: unknown, hasGoneOn: boolean): boolean {
  if (typeof part !== 'string')
    return Object.entries(part ?? {}).every(([key, text]) => isPartOf(Object(whole)[key], text, hasGoneOn))
  const text = withoutTags(part)
  const middle = hasGoneOn ? Math.floor(text.length / 2) : 0
  const halves = [text.slice(0, middle), text.slice(middle)]
  return halves.some(half => (half || !text) && withoutTags(whole).includes(half))
}

/**
 * Ends a writing in this window, and once it was sent in all others where nothing else has been written: where all texts
 * were sent, too, or are still as they were `atFirst`, such as those of a published post.
 */
function end(key: string, { isGivenUp = false, atFirst = '' } = {}) {
  save()
  const own = ownCopy(key)
  const ended = (itemOf(own).get() ?? itemOf(key).get())?.writing
  for (const copy of isGivenUp ? [own] : copiesOf(key.replace(/@\w+$/, ''))) {
    const { writing, takenBy, takenFrom } = itemOf(copy).get() ?? {}
    const hasGoneOn = [takenBy, takenFrom].includes(windowId)
    const holdsNoMore = isPartOf(ended, writing, hasGoneOn) || JSON.stringify(writing) === atFirst
    if (writing && holdsNoMore) itemOf(copy).set({ time: Date.now() })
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
    const kept = itemOf(key).get()
    if (kept?.writing && kept.time > timeOf(name)) itemOf(name).set(kept)
    forget(key)
  }
  for (const [key, writing] of held) {
    if (!key.startsWith(guestPrefix)) continue
    const name = own + key.slice(guestPrefix.length)
    if (!held.has(name)) held.set(name, writing)
    held.delete(key)
  }
}

/** Counts what is put, dropped and ended here, and every change in other windows. */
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

/** What a page would go on with if it opened the writing now. */
export function lastWriting<Writing>(name: string) {
  void changes.value
  save()
  return findCopy<Writing>(keyOf(name))?.writing
}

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
  let openedAt = 0
  let atFirst = ''
  /** A guest's page may still be open after their login: the writing is the member's then. */
  const ownKey = (name: string) => `${owner === guestPrefix ? ownPrefix() : owner}${name}`
  const keep = (now?: Writing) => {
    if (!now || opened === undefined) return
    unsaved.set(ownCopy(ownKey(opened)), { time: Date.now(), writing: now })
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
    openedAt = Date.now()
    atFirst = JSON.stringify(start)
    const own = ownCopy(keyOf(name))
    const { at = own, ...kept } = findCopy<Writing>(keyOf(name)) ?? {}
    writing.value = kept.writing ? (completed(kept.writing, empty) as Writing) : start
    // Opening it has changed nothing yet.
    unsaved.delete(own)
    if (at !== own) {
      itemOf(own).set({ ...kept, takenFrom: at.split('@')[1] })
      itemOf(at).set({ ...kept, takenBy: windowId })
    }
    return !!kept.writing
  }

  // Another window may have sent it since.
  watch(changes, () => {
    if (opened === undefined || !writing.value) return
    const key = ownCopy(ownKey(opened))
    const own = itemOf(key).get()
    if (!own || own.writing || own.time <= (unsaved.get(key)?.time ?? openedAt)) return
    if (sentElsewhere) sentElsewhere()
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

    drop(name: string, how?: { isGivenUp: boolean }) {
      if (opened === name) writing.value = undefined
      end(ownKey(name), { ...how, atFirst })
    },
  }
}
