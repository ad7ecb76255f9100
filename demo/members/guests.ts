/*
 * Lets somebody without an account buy, and gives the purchases to the account they later log in
 * with. A guest is a Member record of level 0, kept in site.guests under the phone's app-token
 * header, and guestWhoBuys finds or makes it for the listed calls. At login keepPurchases has
 * handOver move orders, money entries, courses and membership, then drops the guest.
 */
import { belongingsOf, prolongMembership } from './belongings'
import { plainPath } from '../call'
import { orders } from '../shop/cashier'
import { addEntry, entriesOf } from '../shop/money'
import type { Member } from '../seed'
import type { Site } from '../site'

/** The calls that guests may make on an iPhone: to buy tokens, memberships and courses, and to use them. */
const forGuests = new Set(
  [
    'payapi/index/get_recharge_meal',
    'payapi/index/recharge_token',
    'payapi/index/pay_order',
    'payapi/index/queryOrder',
    'vyapi/membership/confirm_order',
    'vyapi/membership/create_order',
    'vyapi/membership/get_membership_info',
    'columnapi/column_api/get_column_list',
    'columnapi/column_api/get_product',
    'columnapi/column_api/buy_free',
    'columnapi/column_api/productInfo',
    'columnapi/column_api/fahuo',
    'columnapi/column_api/get_my_buy',
    'columnapi/auth_api/now_buy_zg',
    'columnapi/auth_api/cacheorder',
    'columnapi/auth_api/create_zg_order',
    'columnapi/auth_api/pay_order_new',
    'columnapi/auth_api/cancel_order',
    'columnapi/coupons_api/get_user_coupon_order',
    'columnapi/user_api/get_order',
    'columnapi/user_api/get_user_order_list_zg',
  ].map(plainPath),
)

const phoneOf = (request: Request) => request.headers.get('app-token')

/** The guest who makes one of these calls, known by the phone. */
export function guestWhoBuys(site: Site, path: string, request: Request): Member | undefined {
  const phone = phoneOf(request)
  if (!phone || !forGuests.has(path)) return
  // A new id is drawn just for a phone not seen yet. Later calls find the same record, so what one
  // phone buys gathers under one uid.
  const guest = site.guests.get(phone) ?? {
    uid: site.newId(),
    nickname: '游客',
    signature: '',
    region: '',
    sex: 0,
    level: 0,
    joined: 0,
    isGuest: true,
  }
  site.guests.set(phone, guest)
  return guest
}

/** Gives the member what was bought on this phone before the login. */
export function keepPurchases(site: Site, request: Request, member: Member) {
  const phone = phoneOf(request) ?? ''
  const guest = site.guests.get(phone)
  if (guest) handOver(site, guest, member)
  // Without this, the next login on the phone would hand over the same guest again and copy the
  // money entries twice.
  site.guests.delete(phone)
}

export function handOver(site: Site, from: Member, member: Member) {
  for (const order of orders(site)) if (order.uid === from.uid) order.uid = member.uid
  for (const { id: _, ...entry } of [...entriesOf(site, from)].reverse())
    if (entry.sums.yuan || entry.sums.tokens) addEntry(site, member, entry.sums, entry)
  // A course that the member already owns keeps its own times. Membership moves as the time left:
  // one that ends in 36 hours prolongs the member's by 1.5 days.
  const { courses, membership } = belongingsOf(site, from)
  const own = belongingsOf(site, member)
  for (const [course, times] of courses) if (!own.courses.has(course)) own.courses.set(course, times)
  if (membership)
    prolongMembership(own, membership === 'endless' ? undefined : (membership - Date.now()) / 86_400_000)
}
