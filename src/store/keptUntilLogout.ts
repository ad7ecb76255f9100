import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { onAppHide } from '@/kit/life'
import { onChangedElsewhere, phoneItem } from '@/kit/storage'
import { isSameId } from '@/api/reply'
import { getUserId, watchMember } from '@/api/session'
import { clearCaches } from '@/api/wipes'

interface CachedEntry {
  name: string
  /** When it was last read or written. */
  lastTime: number
  value: unknown
  /** When it expires. */
  time: number
}

/** How many entries of one kind are kept. The kind is what stands before the dash of a name, such as "post". */
const mostOfKind = 50
const month = 30 * 86_400
const year = 365 * 86_400

const stored = phoneItem<CachedEntry[]>('cache')
/** A switch for support: with anything else nothing stored is shown. */
const isUsed = phoneItem('_CACHE_USE')

/** What members saw lately, so that it shows at once when it is opened again. Survives a restart, but no logout. */
export const useCache = defineStore('cache', () => {
  const list = shallowRef(stored.get() ?? [])
  let owner = getUserId()
  /** What the member has seen: nothing, when another window has logged them out. A guest's stays for their login. */
  function ownList() {
    const now = getUserId()
    if (owner && !isSameId(now, owner)) list.value = []
    owner = now
    return list.value
  }
  /** Written with an expiry: when the phone's storage is full, such entries go first. */
  const save = () => stored.set(ownList(), year)
  // Only now: it is too much to write with every page.
  onAppHide(save)

  /** Of two entries with the same name the newer stays. */
  function take(fresh: CachedEntry[]) {
    const counts = new Map<string, number>()
    const names = new Set<string>()
    list.value = [...fresh, ...ownList()]
      .sort((one, other) => other.lastTime - one.lastTime)
      .filter(({ name }) => !names.has(name) && names.add(name))
      .filter(({ name, time }) => {
        const [kind = ''] = name.split('-', 1)
        const count = (counts.get(kind) ?? 0) + 1
        counts.set(kind, count)
        return time > Date.now() && count <= mostOfKind
      })
  }
  // Otherwise this window would write over what another one has kept, such as a ticket.
  onChangedElsewhere(
    key => key === stored.name,
    () => take(stored.get() ?? []),
  )

  return {
    save,

    get<Value>(name: string): Value | undefined {
      if (String(isUsed.get() ?? true) !== 'true') return
      const entry = ownList().find(entry => entry.name === name)
      if (!entry || entry.time <= Date.now()) return
      entry.lastTime = Date.now()
      return entry.value as Value
    },

    set(name: string, value: unknown, seconds: number) {
      const now = Date.now()
      take([{ name, lastTime: now, value, time: now + seconds * 1000 }])
    },

    drop: (name: string) => void (list.value = list.value.filter(entry => entry.name !== name)),
    clear: () => void (list.value = []),
  }
})

let timesCleared = 0
/** Gives a function that tells whether what the app holds now may still be kept: no logout or clearing has come between. */
export function watchCopies() {
  const isSame = watchMember()
  const before = timesCleared
  return () => isSame() && timesCleared === before
}

/** Forgets whatever the phone remembers only to be faster; the member stays logged in. */
export function clearCopies() {
  timesCleared++
  useCache().clear()
  clearCaches()
}

export interface Copy<Value> {
  get: () => Value | undefined
  set: (value: Value, seconds?: number) => void
  drop: () => void
  /** Writes some fields and leaves the others. */
  add: (fields: Partial<Value>) => void
}

/**
 * Keeps something under a name for the member who is logged in now. What comes after their logout isn't kept for
 * anybody. Where two files need the same, both take it from one exported function.
 */
export function keptUntilLogout<Value>(name: string): Copy<Value> {
  const cache = useCache()
  const isSame = watchMember()
  const get = () => (isSame() ? cache.get<Value>(name) : undefined)
  const set = (value: Value, seconds = month) => void (isSame() && cache.set(name, value, seconds))
  return {
    get,
    set,
    drop: () => void (isSame() && cache.drop(name)),
    add: (fields: Partial<Value>) => set({ ...get(), ...fields } as Value),
  }
}

/** For lists and answers that the phone keeps: a name of their own, or the function that gives what others need, too. */
export type Kept<Value> = string | (() => Copy<Value>)
export const copyIn = <Value>(kept: Kept<Value>) =>
  typeof kept === 'string' ? keptUntilLogout<Value>(kept) : kept()
