import { phoneItem } from '@/kit/storage'
import { getUserId } from '@/api/session'

/** Both end with a login. */
export const buysAsGuest = phoneItem<boolean>('buysAsGuest')
export const hasBoughtAsGuest = phoneItem<boolean>('touristBuy')

/**
 * Whether a guest has chosen to buy without a login. On an iPhone they may: the back end knows them by their phone. A
 * member whose login has expired is no such guest, and is asked to log in again.
 */
export const isGuestBuyer = () => !getUserId() && Boolean(buysAsGuest.get())
export const buyAsGuest = () => buysAsGuest.set(true)

/** Notes that a guest has bought something: the login page then offers to take it along. */
export const noteGuestPurchase = () => isGuestBuyer() && hasBoughtAsGuest.set(true)
