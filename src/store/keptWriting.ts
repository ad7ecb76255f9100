import { computed, effectScope, onScopeDispose, reactive, shallowRef, watch } from 'vue'
import { writingPrefix as prefix } from '@/api/wipes'
import { randomId } from '@/kit/device'
import { onAppHide } from '@/kit/life'
import { onChangedElsewhere, phoneItem, removeItem, storageKeys } from '@/kit/storage'
import { isThere, windowId } from '@/kit/windowId'
import { changes, guestPrefix, keyNow, keyOf, keysOf, type OnPhone, ownPrefix } from './keptRecord'
import { changedFields, type Known, mergeChanges } from './mergeChanges'

/**
 * A writing as it lies on the phone, under its member, its name and an id of its own. A page begins it with a record, or
 * goes on with it; it ends once it was sent or given up. One window has it at a time.
 */
interface KeptWriting extends OnPhone<object>, Known<object> {
  /** The window that has it. */
  window?: string
}
const itemOf = (key: string) => phoneItem<KeptWriting>(key)

/** A writing that this window has: one for each name. All its pages share it. */
interface Open<Writing extends object = object> extends Known<Writing> {
  /** Its own, so that whoever ends it late doesn't end the next one of the same name. */
  key: string
  /** The record that it began with: only what differs is the member's. */
  first: Partial<Writing>
  /** Missing once it was sent or given up. */
  writing?: Writing
  /** The fields that the phone must not store. */
  secrets?: 'all' | string[]
  /** The phone stores it also without changes. */
  isPinned?: boolean
  /** It is on its way: until the answer comes, whoever opens its name begins anew. */
  isOut?: boolean
  /** The page that has opened it last, and how it was then: an answer for an earlier page doesn't end what is new. */
  user?: symbol
  found?: string
}
const openOnes = new Set<Open>()

const copyOf = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value))
/** Whether there is something to go on with. */
const isKept = ({ first, sent, writing, secrets, isPinned }: Open) =>
  secrets === 'all' || isPinned || !!sent || changedFields(first, { ...writing }).length > 0

/** Those that the phone doesn't have as they are now. It stores them once a second. */
const unsaved = new Set<Open>()
let timer: ReturnType<typeof setTimeout> | undefined

function save() {
  clearTimeout(timer)
  timer = undefined
  for (const one of unsaved) {
    const { key, first, sent, writing = {}, secrets = [] } = one
    const harmless = (record: object) =>
      Object.fromEntries(Object.entries(record).filter(([field]) => !secrets.includes(field)))
    const kept = { first: harmless(first), sent: sent && harmless(sent), writing: harmless(writing) }
    if (isKept(one) && secrets !== 'all') itemOf(key).set({ time: Date.now(), window: windowId, ...kept })
    else removeItem(key)
  }
  unsaved.clear()
}
onAppHide(save)
function note(one?: Open) {
  if (!one?.writing) return
  unsaved.add(one)
  timer ??= setTimeout(save, 1000)
}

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
      if (!keys.includes(one.key)) continue
      const key = keyNow(one.key)
      if (itemOf(key).get()?.window === windowId) one.key = key
      // Ended there by a logout or a payment.
      else close(one)
    }
  },
)

/** A writing on the phone with which this window may go on: its own from before a reload, or that of one that is gone. */
function leftAt(key: string) {
  const kept: KeptWriting & { takenBy?: string } = { time: 0, ...itemOf(key).get() }
  // Earlier versions named the window in the key, kept no record, and left copies with which another window went on.
  const { time, writing, takenBy, first = {}, sent, window = key.split('@')[1] } = kept
  const isOwn = window === windowId
  const isTaken = !isOwn && (takenBy ?? (window && isThere(window, time)))
  return writing && !isTaken ? [{ key, first, sent, writing, time, isOwn: Number(isOwn) }] : []
}

/** What this window has under a name, or else the newest that was left there. The name may be a writing's own. */
function find(name: string): Open | undefined {
  const wanted = keyOf(name)
  const isOut = (key: string) => [...openOnes].some(one => one.isOut && one.key === key)
  const isNamed = (key: string) => key === wanted || (key.startsWith(`${wanted}@`) && !isOut(key))
  const here = [...openOnes].reverse().filter(({ key }) => isNamed(key))
  const kept = here.find(isKept)
  if (kept) return kept
  // Of what is open here the phone may still have a change that was undone a moment ago.
  const [left] = storageKeys()
    .filter(key => isNamed(key) && !here.some(one => one.key === key))
    .flatMap(leftAt)
    .sort((one, other) => other.isOwn - one.isOwn || other.time - one.time)
  if (!left) return here[0]
  const { key, first, sent, writing } = left
  return { key, first, sent, writing }
}

/** Opens a writing with the record as it is now: what the member has changed of it before lies over it. */
function begin<Writing extends object>(
  name: string,
  record: Writing,
  known = find(name),
  secrets?: Open['secrets'],
) {
  const one = reactive(known ?? { key: `${keyOf(name)}@${randomId()}`, first: {} }) as Open<Writing>
  const { form, beginning, sent, clashes } = mergeChanges(copyOf(record), one, one.writing ?? {})
  const writing = reactive(Object.assign(one.writing ?? {}, form)) as Writing
  Object.assign(one, { first: copyOf(beginning), sent, writing, secrets })
  // Also what changes once its page has closed: the phone has to know that it was sent.
  if (!openOnes.has(one)) effectScope(true).run(() => watch(one, note, { flush: 'sync' }))
  openOnes.add(one)
  // From now on it is this window's.
  unsaved.add(one)
  save()
  return { one, writing, clashes }
}

/** Whether a logout would drop something that the member has written and not sent. */
export function hasUnsent() {
  save()
  return keysOf(ownPrefix()).some(key => {
    const { first, writing } = { ...itemOf(key).get() }
    // The records about a member, which lie there, too, began with nothing.
    return !!first && !!writing && changedFields(first, writing).length > 0
  })
}

/** Drops what a member was writing when they log out. When a login only expires, it stays. */
export function endWriting() {
  for (const one of openOnes) if (one.key.startsWith(ownPrefix())) end(one)
  for (const key of keysOf(ownPrefix())) if (!itemOf(key).get()?.isOwed) removeItem(key)
}

/** Gives a guest's writing to the member as whom they log in. Of two records of one name the newer stays. */
export function takeOverWriting() {
  if (ownPrefix() === guestPrefix) return
  save()
  for (const key of keysOf(guestPrefix)) {
    const kept = itemOf(key).get()
    if (kept?.writing && kept.time > (itemOf(keyNow(key)).get()?.time ?? 0)) itemOf(keyNow(key)).set(kept)
    removeItem(key)
  }
  for (const one of openOnes) one.key = keyNow(one.key)
}

/**
 * For numbers and papers that the phone must not keep: their member finds them again after "back" and after another
 * login, but not once the app has ended. Everybody who asks for the same name gets the same writing.
 */
export const heldUntilRestart = <Writing extends object>(name: string, record: () => Writing) =>
  begin(name, record(), find(name), 'all').writing

/** What a page would go on with if it opened the writing now, and the record that it began with. */
export function keptWriting<Writing extends object>(name: string) {
  void changes.value
  const one = find(name)
  return one && (isKept(one) || !openOnes.has(one)) ? (one as Open<Writing>) : undefined
}

/** Ends a writing that was sent or isn't wanted any more, also one that nobody has open: see `id`. */
export function dropWriting(name: string) {
  const one = find(name)
  if (one) end(one)
}

/**
 * Call it as a writing goes out. It gives a function that ends the writing once it was taken, or gives `false` when the
 * member has changed it since: then it stays, as the changes aren't sent yet.
 */
export function sending(name: string) {
  const one = find(name)
  const sent = JSON.stringify(one?.writing ?? {})
  return () => {
    if (!one?.writing) return true
    if (JSON.stringify(one.writing) === sent) {
      end(one)
      return true
    }
    Object.assign(one, { first: JSON.parse(sent), sent: undefined })
    unsaved.add(one)
    save()
    return false
  }
}

/**
 * What a member is writing. It outlives the page, the app and the login, and is given back to that member only, until
 * it is dropped: when it was sent, or isn't wanted any more. Change it in place. `secrets` are fields that the phone must
 * not keep: they last until the app ends.
 */
export function useWritingUntilSent<Writing extends object>(secrets?: string[]) {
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
  const isEnded = () => !!opened.value && !opened.value.writing
  watch(isEnded, ended => ended && openAnew())

  /**
   * Begins with a record as it is now, and puts over it what the member has changed of it before. Call it again when the
   * record comes late or anew. Gives the fields that were changed on both sides.
   */
  function open(name: string, record: Writing) {
    openAnew = () => open(name, record)
    const own = mine.get(name)
    // Not once somebody else has logged in.
    const isOwn = own?.writing && own.key.startsWith(keyOf(name))
    const { one, clashes } = begin(name, record, isOwn ? own : find(name), secrets)
    one.user = user
    one.found = JSON.stringify(one.writing)
    mine.set(name, one)
    opened.value = one
    return clashes
  }

  return {
    /** Nothing while none is open. */
    writing,
    /** The same for a form, which still stands there after the sending, while its page or sheet closes. */
    shown: computed<Writing | undefined>(before => writing.value ?? before),
    open,

    /** Its own name, for whoever ends it later, maybe in another window. */
    id: () => opened.value?.key.slice(ownPrefix().length) ?? '',

    /** Stores the writing on the phone now, changed or not. */
    keep() {
      if (opened.value) opened.value.isPinned = true
      note(opened.value)
      save()
    },

    /** The record that it began with. Set it once the member knows a newer one: all that differs is theirs. */
    first: computed({
      get: (): Partial<Writing> => opened.value?.first ?? {},
      set(record: Partial<Writing>) {
        if (opened.value) opened.value.first = copyOf(record)
      },
    }),

    /** The same, and what has been sent since: for `sendChanges`, which keeps both up to date. */
    known: computed((): Known<Writing> => opened.value ?? {}),

    close: () => void (opened.value = undefined),

    /** Whoever opens the same name while this one is on its way begins anew, and comes back to it if it was refused. */
    setOut: (isOut: boolean) => void (opened.value && (opened.value.isOut = isOut)),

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
