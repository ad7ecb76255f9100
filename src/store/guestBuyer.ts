import { getItem, setItem } from '@/kit/storage'
import { getUserId } from '@/api/tokens'

/**
 * Guests on an iPhone may buy: the back end knows their phone. Whoever has chosen to is such a guest until they log in,
 * while a member whose login has expired is asked to log in again.
 */
export const isGuestBuyer = () => !getUserId() && Boolean(getItem('buysAsGuest'))
export const buyAsGuest = () => setItem('buysAsGuest', true)

/** The login page offers to take a guest's purchases along. */
export const noteGuestPurchase = () => isGuestBuyer() && setItem('touristBuy', true)
