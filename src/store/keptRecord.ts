import { ref } from 'vue'
import { getUserId } from '@/api/session'
import { writingPrefix as prefix } from '@/api/wipes'
import { onAppShow } from '@/kit/life'
import { onChangedElsewhere, phoneItem, removeItem, storageKeys } from '@/kit/storage'

/** What a member has written, or a record about them, as it lies on the phone. */
export interface OnPhone<Value = unknown> {
  /** Of its last change. */
  time: number
  /** Missing where an earlier version of the app has ended it. */
  writing?: Value
  /** It outlives a logout, too: without it a member would lose money. */
  isOwed?: boolean
}

export const guestPrefix = `${prefix}false.`
export const ownPrefix = () => `${prefix}${getUserId()}.`
export const keyOf = (name: string) => `${ownPrefix()}${name}`
export const keysOf = (start: string) => storageKeys().filter(key => key.startsWith(start))
const itemOf = <Value>(key: string) => phoneItem<OnPhone<Value>>(key)
/** What a guest has written is the member's as whom they have logged in. */
export const keyNow = (key: string) => key.replace(guestPrefix, ownPrefix())

const month = 30 * 86_400_000
for (const key of keysOf(prefix)) if (Date.now() - (itemOf(key).get()?.time ?? 0) > month) removeItem(key)

/** Counts what is put and ended here, and every change in other windows. */
export const changes = ref(0)
onChangedElsewhere(
  key => key.startsWith(prefix),
  () => changes.value++,
)
// A window that stood still hears of nothing.
onAppShow(() => changes.value++)

/**
 * A single record about a member, which they find again until they log out. Pages may read it as they read a ref. It
 * stays with whom it was begun for, also when their login ends before they change it.
 */
export const keptRecord = <Value>(name: string, key = keyOf(name)) => ({
  get() {
    void changes.value
    return itemOf<Value>(keyNow(key)).get()?.writing
  },
  put(writing: Value, { isOwed = false } = {}) {
    itemOf(keyNow(key)).set({ time: Date.now(), writing, isOwed })
    changes.value++
  },
  drop() {
    removeItem(keyNow(key))
    changes.value++
  },
})

/** All records whose names begin with `start`. */
export function keptRecords<Value>(start: string) {
  void changes.value
  return keysOf(keyOf(start)).flatMap(key => itemOf<Value>(key).get()?.writing ?? [])
}
