import type { StoredItems } from '@/kept'
import { getItem, onStorageFull, removeItem, setItem, storageKeys } from '@/kit/storage'

const expiryKey = (key: string) => `${key}_expire` as const

const listCaches = ['channelData', 'pageIndex']
/** What members were writing, under their uid. */
export const keptWriting = 'writing.'
/** Receipts stay after every logout: whoever has paid gets what it was for. */
export const receiptsKey = 'receipts'
/** Tell that a guest buys here, or has bought. A logout leaves them, only a login ends them. */
export const guestKeys = ['buysAsGuest', 'touristBuy']
const keptAfterLogout = [
  'invite_code',
  'rootFontSize',
  'rootFontSizeValue',
  'fontLevel',
  receiptsKey,
  ...guestKeys,
]
/** What a login consists of, also one through another app that still has to be bound. */
const loginKeys = ['token', 'token_time', 'userInfo', 'thirdLoginType', 'temporaryLoginStatus']

/** Copies of answers with a lifetime in seconds; without one they stay until they are removed. */
export const storageCache = {
  put<Name extends keyof StoredItems>(key: Name, value: StoredItems[Name], seconds = 0) {
    if (seconds > 0) setItem(expiryKey(key), Date.now() + seconds * 1000)
    else removeItem(expiryKey(key))
    setItem(key, value)
  },

  get<Name extends keyof StoredItems>(key: Name): StoredItems[Name] | false {
    const expiry = getItem(expiryKey(key))
    if (expiry !== '' && Date.now() >= expiry) storageCache.remove(key)
    const value = getItem(key)
    return value === '' ? false : value
  },

  remove(key: string) {
    removeItem(key)
    removeItem(expiryKey(key))
  },

  removeAllListCache() {
    for (const key of storageKeys()) if (listCaches.some(part => key.includes(part))) storageCache.remove(key)
  },
}

/** Clears the phone's storage but for these keys, and for what members were writing. */
function clearAllBut(kept: string[]) {
  for (const key of storageKeys()) if (!kept.includes(key) && !key.startsWith(keptWriting)) removeItem(key)
}

/** Wipes what belongs to the member who is logged out. */
export const clearStorageKeep = () => clearAllBut(keptAfterLogout)

/** Wipes what the app can do without; the member stays logged in. */
export const clearCaches = () => clearAllBut([...keptAfterLogout, ...loginKeys])

onStorageFull(() => {
  const keys = storageKeys()
  for (const key of keys) if (keys.includes(expiryKey(key))) storageCache.remove(key)
  storageCache.removeAllListCache()
})
