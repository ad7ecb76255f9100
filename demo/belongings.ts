import type { Member } from './seed'
import { seedBelongings } from './seed/belongings'
import { perSite, type Site } from './site'

/** What waits to be bought: goods in the cart, or a course on the shelf. */
export interface CartItem {
  id: number
  goods?: number
  course?: number
  /** The chosen values of goods, joined with commas. */
  values?: string
  pieces: number
  /** Was made to be bought at once, and isn't listed. */
  isNow?: true
}

/** What a member has, collects and is about to buy. */
export interface Belongings {
  cart: CartItem[]
  /** When they were bought, and when they were last read. */
  courses: Map<number, { bought: number; read: number }>
  collectedGoods: Set<number>
  collectedCourses: Set<number>
}

const known = perSite(() => new Map<number, Belongings>())

export function belongingsOf(site: Site, member: Pick<Member, 'uid' | 'level'>) {
  const all = known(site)
  const own = all.get(member.uid) ?? seedBelongings(member)
  all.set(member.uid, own)
  return own
}

export const hasOnShelf = ({ cart }: Belongings, id: number) => cart.some(({ course }) => course === id)
