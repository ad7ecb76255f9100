import { ref, watch } from 'vue'
import { keptWriting as prefix } from '@/api/storageCache'
import { onAppHide } from '@/kit/life'
import { getItem, removeItem, setItem, storageKeys } from '@/kit/storage'
import { getUserId } from './member'

interface Kept<Writing> {
  time: number
  writing: Writing
}

const month = 30 * 86_400_000

/** Changed since it was last written to the phone: once a second is enough. */
const unsaved = new Map<string, object>()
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

/** For a member who logs out. An expired login leaves what was being written. */
export function endWriting() {
  save()
  keysOf(ownPrefix()).forEach(forget)
  for (const held of unstored)
    for (const key of held.keys()) if (key.startsWith(ownPrefix())) held.delete(key)
}

/** Single records that are kept like writings, but at once and without a page that has them open. */
export const keptRecords = {
  get<Value>(name: string) {
    save()
    return (getItem<Kept<Value>>(ownPrefix() + name) || undefined)?.writing
  },
  put: (name: string, writing: object) => setItem(ownPrefix() + name, { time: Date.now(), writing }),
  drop: (name: string) => forget(ownPrefix() + name),
}

const unstored = new Set<Map<string, object>>()

/**
 * For numbers and papers that the phone must not keep: their member finds them again after "back" and after another
 * login, but not once the app has ended.
 */
export function writingInMemory<Writing extends object>(empty: () => Writing) {
  const held = new Map<string, Writing>()
  unstored.add(held)
  return {
    open(name: string) {
      const writing = held.get(ownPrefix() + name) ?? empty()
      held.set(ownPrefix() + name, writing)
      return writing
    },
    drop: (name: string) => held.delete(ownPrefix() + name),
  }
}

/**
 * What a member is writing. It outlives the page, the app and the login, and is given back to that member only,
 * until it is dropped: when it was sent, or isn't wanted any more. Change it in place.
 */
export function useKeptWriting<Writing extends object>() {
  const writing = ref<Writing>()
  let owner = ''
  let key = ''
  const keep = (now?: Writing) => {
    if (!now) return
    unsaved.set(key, now)
    timer ??= setTimeout(save, 1000)
  }
  watch(writing, keep, { deep: true, flush: 'sync' })

  return {
    /** Nothing while none is open. */
    writing,

    /** Goes on with what is kept under a name, or begins with an empty one; tells whether something was kept. */
    open(name: string, empty: Writing) {
      save()
      for (const old of keysOf(prefix))
        if (Date.now() - Number((getItem<Kept<Writing>>(old) || undefined)?.time) > month) forget(old)
      owner = ownPrefix()
      key = owner + name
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
      if (key === owner + name) writing.value = undefined
      forget(owner + name)
    },
  }
}
