import type { Membership } from '@/api/records'
import type { ShippingAddress } from '@/api/shopRecords'
import type { Item } from '../shop/lines'
import type { Deal } from '../shop/offers'
import type { Member } from '../seed'
import { seedBelongings } from '../seed/belongings'
import { perSite, type Site } from '../site'
import type { Sums } from '../sums'
import { seconds } from '../time'

/** Something that a member may buy: goods in the cart, or a course on the shelf. */
export interface CartItem extends Item {
  id: number
  /** The item is bought at once, so the cart doesn't list it. */
  isNow?: true
  /** The price of one piece, if an offer makes it cheaper. */
  price?: Sums
  deal?: Deal
}

/** What a member has, collects, has looked at and is about to buy. Times are milliseconds. */
export interface Belongings {
  cart: CartItem[]
  /** When courses were bought, and when they were last read. */
  courses: Map<number, { bought: number; read: number }>
  collectedGoods: Set<number>
  collectedCourses: Set<number>
  /** The newest first. */
  viewedGoods: { id: number; goods: number; time: number }[]
  /** When each post was last read. */
  readPosts: Map<number, number>
  /** The coupons that the member has taken, and when they were used. */
  coupons: Map<number, { used?: number }>
  addresses: ShippingAddress[]
  /** When the membership ends or has ended. Missing without one. */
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

/** The membership as the member's own record has it. */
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
