import { computed, onScopeDispose, reactive, shallowRef, watch } from 'vue'
import { writingPrefix as prefix } from '@/api/wipes'
import { randomId } from '@/kit/device'
import { onAppHide } from '@/kit/life'
import { onChangedElsewhere, phoneItem, removeItem, storageKeys } from '@/kit/storage'
import { isThere, windowId } from '@/kit/windowId'
import { changes, guestPrefix, keyOf, keysOf, type OnPhone, ownPrefix } from './keptRecord'
import { changedFields, mergeChanges } from './memberChanges'

/** How the phone keeps what a member writes. */
interface KeptWriting extends OnPhone<object> {
  /** The record that it began with: only what differs is the member's. Earlier versions didn't keep it. */
  first?: object
  /** The window that has it. Earlier versions named it in the key. */
  window?: string
  /** An earlier version has gone on with a copy. */
  takenBy?: string
}
const itemOf = (key: string) => phoneItem<KeptWriting>(key)

/** A writing that this window has. Its pages share it. */
interface Open<Writing extends object = object> {
  /** Its own, so that whoever ends it late doesn't end the next one of the same name. */
  key: string
  /** The record that it began with. */
  first: Partial<Writing>
  /** Missing once it was sent or given up. */
  writing?: Writing
  /** The phone must not store it. */
  isSecret?: boolean
  /** The phone stores it also without changes. */
  isPinned?: boolean
  /** Who has opened it last, and how it was then. */
  user?: symbol
  found?: string
}

const copyOf = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value))

const openOnes = new Set<Open>()
/** Those that the phone doesn't have as they are now. It stores them once a second. */
const unsaved = new Set<Open>()
let timer: ReturnType<typeof setTimeout> | undefined

function save() {
  clearTimeout(timer)
  timer = undefined
  for (const { key, first, writing, isSecret, isPinned } of unsaved)
    if (isPinned || (!isSecret && changedFields(first, { ...writing }).length))
      itemOf(key).set({ time: Date.now(), window: windowId, first, writing })
    else removeItem(key)
  unsaved.clear()
}
onAppHide(save)

/** Pages that still have it open begin anew. */
function close(one: Open) {
  openOnes.delete(one)
  unsaved.delete(one)
  one.writing = undefined
}
function end(one: Open) {
  removeItem(one.key)
  close(one)
  changes.value++
}

onChangedElsewhere(
  key => key.startsWith(prefix),
  keys => {
    for (const one of openOnes) {
      if (!keys.includes(one.key) || itemOf(one.key).get()?.window === windowId) continue
      // Ended by a logout or a payment there, unless a guest has logged in.
      const own = one.key.replace(guestPrefix, ownPrefix())
      if (itemOf(own).get()?.window === windowId) one.key = own
      else close(one)
    }
  },
)

/** What this window has under a name, or else the newest writing that was left there by one that is gone. */
function find(name: string): Open | undefined {
  save()
  const wanted = keyOf(name)
  const isNamed = ({ key }: { key: string }) => key === wanted || key.startsWith(`${wanted}@`)
  // Where nothing was changed there is nothing to go on with.
  const isKept = ({ key, isSecret }: Open) => isSecret || itemOf(key).get()
  const here = [...openOnes].reverse().find(one => isNamed(one) && isKept(one))
  if (here) return here
  const isOwn = ({ window }: { window?: string }) => Number(window === windowId)
  const [left] = storageKeys()
    .map(key => ({ key, window: key.split('@')[1] }))
    .filter(isNamed)
    .map(one => ({ time: 0, ...one, ...itemOf(one.key).get() }))
    .filter(({ writing, takenBy }) => writing && !takenBy)
    .filter(({ window, time }) => !window || !isThere(window, time))
    .sort((one, other) => isOwn(other) - isOwn(one) || other.time - one.time)
  return left && { key: left.key, first: left.first ?? {}, writing: left.writing }
}

/** Opens a writing with the record as it is now: what the member has changed of it before lies over it. */
function begin<Writing extends object>(
  name: string,
  record: Writing,
  known = find(name),
  how?: { isSecret: boolean },
) {
  const isLeft = !!known && !openOnes.has(known)
  const one = reactive(known ?? { key: `${keyOf(name)}@${randomId()}`, first: {}, ...how }) as Open<Writing>
  const { form, beginning, clashes } = mergeChanges(record, one.first, one.writing ?? {})
  const writing = reactive(Object.assign(one.writing ?? {}, form)) as Writing
  Object.assign(one, { first: copyOf(beginning), writing })
  openOnes.add(one)
  if (isLeft) {
    // From now on it is this window's.
    unsaved.add(one)
    save()
  }
  return { one, writing, clashes }
}

/** Drops what a member was writing when they log out. When a login only expires, it stays. */
export function endWriting() {
  for (const one of openOnes) if (one.key.startsWith(ownPrefix())) end(one)
  for (const key of keysOf(ownPrefix())) if (!itemOf(key).get()?.isOwed) removeItem(key)
}

/** Gives a guest's writing to the member as whom they log in. Of two records of one name the newer stays. */
export function takeOverWriting() {
  const own = ownPrefix()
  if (own === guestPrefix) return
  save()
  const nameNow = (key: string) => own + key.slice(guestPrefix.length)
  for (const key of keysOf(guestPrefix)) {
    const kept = itemOf(key).get()
    if (kept?.writing && kept.time > (itemOf(nameNow(key)).get()?.time ?? 0)) itemOf(nameNow(key)).set(kept)
    removeItem(key)
  }
  for (const one of openOnes) if (one.key.startsWith(guestPrefix)) one.key = nameNow(one.key)
}

/**
 * For numbers and papers that the phone must not keep: their member finds them again after "back" and after another
 * login, but not once the app has ended. Everybody who asks for the same name gets the same writing.
 */
export const heldUntilRestart = <Writing extends object>(name: string, record: () => Writing) =>
  begin(name, record(), undefined, { isSecret: true }).writing

/** What a page would go on with if it opened the writing now, and the record that it began with. */
export function keptWriting<Writing extends object>(name: string) {
  void changes.value
  return find(name) as Open<Writing> | undefined
}

/** Ends a writing that was sent or isn't wanted any more, also one that nobody has open: see `id`. */
export function dropWriting(name: string) {
  const one = find(name)
  if (one) end(one)
}

/**
 * What a member is writing. It outlives the page, the app and the login, and is given back to that member only, until
 * it is dropped: when it was sent, or isn't wanted any more. Change it in place.
 */
export function useWritingUntilSent<Writing extends object>() {
  const user = Symbol()
  let isGone = false
  onScopeDispose(() => (isGone = true), true)
  const mine = new Map<string, Open<Writing>>()
  const opened = shallowRef<Open<Writing>>()
  let openAnew = () => {}

  const writing = computed({
    get: () => opened.value?.writing,
    set(now) {
      // After it was dropped, this is the beginning of the next one.
      if (!opened.value && now) openAnew()
      if (opened.value && now) opened.value.writing = now
    },
  })
  function note() {
    if (!opened.value?.writing) return
    unsaved.add(opened.value)
    timer ??= setTimeout(save, 1000)
  }
  watch(writing, note, { deep: true, flush: 'sync' })
  const isEnded = () => !!opened.value && !opened.value.writing
  watch(isEnded, ended => ended && openAnew())

  /**
   * Begins with a record as it is now, and puts over it what the member has changed of it before. Call it again when the
   * record comes late or anew. Gives the fields that were changed on both sides.
   */
  function open(name: string, record: Writing) {
    openAnew = () => open(name, record)
    const shown = mine.get(name)
    // Another member may have logged in since.
    const isOwn = shown?.writing && shown.key.startsWith(keyOf(name))
    const { one, clashes } = begin(name, copyOf(record), isOwn ? shown : undefined)
    one.user = user
    one.found = JSON.stringify(one.writing)
    mine.set(name, one)
    opened.value = one
    // Opening it has changed nothing yet.
    unsaved.delete(one)
    return clashes
  }

  return {
    /** Nothing while none is open. */
    writing,
    open,

    /** Its own name, for whoever ends it later, maybe in another window. */
    id: () => opened.value?.key.slice(ownPrefix().length) ?? '',

    /** Stores the writing on the phone now, changed or not. */
    keep() {
      if (opened.value) opened.value.isPinned = true
      note()
      save()
    },

    /** The record that it began with. Set it once the member knows a newer one: all that differs is theirs. */
    first: computed({
      get: (): Partial<Writing> => opened.value?.first ?? {},
      set: (record: Partial<Writing>) => opened.value && (opened.value.first = copyOf(record)),
    }),

    close: () => void (opened.value = undefined),

    /**
     * Ends what was sent or given up. False when the member has left its page before the answer came, and has changed it
     * on another one: that isn't sent yet.
     */
    drop(name: string) {
      const one = mine.get(name)
      if (!one?.writing) return true
      if (isGone && one.user !== user && JSON.stringify(one.writing) !== one.found) return false
      if (opened.value === one) opened.value = undefined
      end(one)
      return true
    },
  }
}
