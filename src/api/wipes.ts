import { removeItem, storageKeys } from '@/kit/storage'

/** What members were writing, under their uid. */
export const writingPrefix = 'writing.'
const keptAfterLogout = [
  'invite_code',
  'rootFontSize',
  'rootFontSizeValue',
  'fontLevel',
  // Whoever has paid gets what it was for.
  'receipts',
  // Tell that a guest buys here, or has bought: only a login ends them.
  'buysAsGuest',
  'touristBuy',
]
/** What a login consists of, also one through another app that still has to be bound. */
const loginKeys = ['token', 'token_time', 'userInfo', 'thirdLoginType', 'temporaryLoginStatus']

/** Clears the phone's storage but for these keys, and for what members were writing. */
function clearAllBut(kept: string[]) {
  for (const key of storageKeys()) if (!kept.includes(key) && !key.startsWith(writingPrefix)) removeItem(key)
}

/** Wipes what belongs to the member who is logged out. */
export const clearStorageKeep = () => clearAllBut(keptAfterLogout)

/** Wipes what the app can do without; the member stays logged in. */
export const clearCaches = () => clearAllBut([...keptAfterLogout, ...loginKeys])

/** Forgets the stored lists of posts, which would show them as they were. */
export function forgetLists() {
  for (const key of storageKeys()) if (/channelData|pageIndex|getThreadRecommend/.test(key)) removeItem(key)
}
