import { getItem, setItem } from '@/kit/storage'
import { getUserId } from '@/api/tokens'

/**
 * Whether a guest has chosen to buy without a login. On an iPhone they may: the back end knows them by their phone. A
 * member whose login has expired is no such guest, and is asked to log in again.
 */
export const isGuestBuyer = () => !getUserId() && Boolean(getItem('buysAsGuest'))
export const buyAsGuest = () => setItem('buysAsGuest', true)

/** Notes that a guest has bought something: the login page then offers to take it along. */
export const noteGuestPurchase = () => isGuestBuyer() && setItem('touristBuy', true)
