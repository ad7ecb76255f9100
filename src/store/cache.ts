import { defineStore } from 'pinia'
import { shallowRef } from 'vue'
import { storageCache } from '@/api/cache'
import { onAppHide } from '@/kit/life'
import { getItem } from '@/kit/storage'

interface Entry {
  name: string
  /** Last read or written. */
  lastTime: number
  value: unknown
  /** Expiry. */
  time: number
  /** A member's entries go with the member. */
  type: 'user' | 'system'
}

interface Writing {
  name: string
  /** Writes one field of the entry and leaves the others. */
  key?: string
  value: unknown
  /** Lifetime in milliseconds; -1: for good. */
  time?: number
  type?: Entry['type']
}

const maxCount = 50
const twoDays = 172_800_000
const year = 31_536_000

/** Pages that the member saw lately, so that they show at once when opened again. Survives a restart. */
export const useCache = defineStore('cache', () => {
  const list = shallowRef(storageCache.get<Entry[]>('cache') || [])
  /** Gives way when the phone's storage is full. */
  const save = () => storageCache.put('cache', list.value, year)
  // Too much to write with every page.
  onAppHide(save)

  /** A card's post on its way to the post page. */
  let handedOver: unknown

  function clearExpiredCache() {
    const fresh = list.value.filter(({ time }) => time > Date.now())
    if (fresh.length > maxCount) fresh.sort((a, b) => a.lastTime - b.lastTime)
    list.value = fresh.slice(-maxCount)
  }

  return {
    list,
    save,
    clearExpiredCache,

    /** Marks the entry as used. */
    get<Value>(name: string): Value | undefined {
      // A switch for support: no stored page is shown.
      if (!['', 'true'].includes(String(getItem<unknown>('_CACHE_USE')))) return
      if (handedOver !== undefined && name.startsWith('post-')) {
        const value = handedOver
        handedOver = undefined
        return value as Value
      }
      clearExpiredCache()
      const entry = list.value.find(entry => entry.name === name)
      if (entry) entry.lastTime = Date.now()
      return entry?.value as Value | undefined
    },

    set({ name, key, value, time = twoDays, type = 'user' }: Writing) {
      if (!name) return
      const known = list.value.find(entry => entry.name === name)
      const now = Date.now()
      const entry: Entry = {
        name,
        lastTime: now,
        value: key ? { ...(known?.value as object | undefined), [key]: value } : value,
        time: time === -1 ? Number.MAX_SAFE_INTEGER : now + time,
        type,
      }
      list.value = known ? list.value.map(other => (other === known ? entry : other)) : [...list.value, entry]
      clearExpiredCache()
    },

    clearUserCache() {
      list.value = list.value.filter(({ type }) => type === 'system')
    },

    setTempCache(value: object) {
      handedOver = value
    },
  }
})
