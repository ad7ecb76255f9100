import type { Membership } from '@/api/records'
import type { ShippingAddress } from '@/api/shopRecords'
import type { Item } from '../shop/lines'
import type { Deal } from '../shop/offers'
import type { Member } from '../seed'
import { seedBelongings } from '../seed/belongings'
import { perSite, type Site } from '../site'
import type { Sums } from '../sums'
import { seconds } from '../time'

/** What waits to be bought: goods in the cart, or a course on the shelf. */
export interface CartItem extends Item {
  id: number
  /** Was made to be bought at once, and isn't listed. */
  isNow?: true
  /** Of one piece, where something makes it cheaper. */
  price?: Sums
  deal?: Deal
}

/** What a member has, collects, has looked at and is about to buy. Times are milliseconds. */
export interface Belongings {
  cart: CartItem[]
  /** When they were bought, and when they were last read. */
  courses: Map<number, { bought: number; read: number }>
  collectedGoods: Set<number>
  collectedCourses: Set<number>
  /** The newest first. */
  viewedGoods: { id: number; goods: number; time: number }[]
  /** When each post was last read. */
  readPosts: Map<number, number>
  /** Those that were taken, and since when they are used. */
  coupons: Map<number, { used?: number }>
  addresses: ShippingAddress[]
  /** When it ends, which may be over; `endless` or nothing. */
  membership?: number | 'endless'
}

const known = perSite(() => new Map<number, Belongings>())

export function belongingsOf(site: Site, member: Member) {
  const all = known(site)
  const own = all.get(member.uid) ?? seedBelongings(member)
  all.set(member.uid, own)
  return own
}

export const hasOnShelf = ({ cart }: Belongings, id: number) => cart.some(({ course }) => course === id)

/** As the member's own records tell it. */
export function membershipRecord({ membership }: Belongings): Membership {
  if (!membership) return {}
  if (membership === 'endless') return { id: 1, finite: 0 }
  return {
    id: 1,
    finite: 1,
    expire_time: seconds(membership),
  }
}

export const isMember = ({ membership = 0 }: Belongings) =>
  membership === 'endless' || membership > Date.now()

/** Without `days` the membership never ends. */
export function prolongMembership(own: Belongings, days?: number) {
  const { membership = 0 } = own
  if (membership === 'endless') return
  own.membership = days ? Math.max(Date.now(), membership) + days * 86_400_000 : 'endless'
}
