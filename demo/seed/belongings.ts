import type { Belongings, CartItem } from '../members/belongings'
import { seedAddresses } from './addresses'
import { courses } from './courses'
import { goods } from './goods'
import { knownCourses as course, knownGoods as item, knownMembers, knownPosts } from './known'
import type { Member } from './members'

const hour = 3_600_000
const day = 24 * hour

const bought = (...ids: number[]): Belongings['courses'] =>
  new Map(
    ids.map((id, index) => [
      id,
      { bought: Date.now() - (index + 2) * 9 * day, read: Date.now() - index * day },
    ]),
  )

const cartOf = (lines: Omit<CartItem, 'id'>[]) => lines.map((line, index) => ({ id: index + 1, ...line }))

/** Goods of which not even a record is left. */
const forgotten = [901, 902] as const

/** 34 viewed goods in three weeks. Goods no longer sold are the first, the last and the only ones of a day. */
function viewed() {
  const ids = goods.map(({ id }) => id)
  const seen = [item.gone, ...ids.slice(1, 6), forgotten[0], ...ids.slice(7, 33), forgotten[1]]
  const hours = [0, 1, 2, 3, 5, 6, 30, ...Array.from({ length: 26 }, (_, index) => 60 + index * 17), 504]
  return seen.map((goods, index) => ({
    id: seen.length - index,
    goods,
    time: Date.now() - hours[index] * hour,
  }))
}

/** Posts that were read: every kind and many more, a dozen today, the others in the weeks before. */
const read = () =>
  new Map(
    [...Object.values<number>(knownPosts), ...Array.from({ length: 50 }, (_, index) => 101 + index)].map(
      (id, index) => [id, Date.now() - index ** 1.6 * hour * 0.6],
    ),
  )

const ordinary = (): Partial<Belongings> => ({
  cart: cartOf([
    { goods: item.choices, values: '米白,600毫升', pieces: 1 },
    // More pieces than are left.
    { goods: item.pot, pieces: 8 },
    { goods: item.limited, pieces: 2 },
    { goods: item.memberDiscount, pieces: 1 },
    { course: course.onShelf, pieces: 1 },
    { course: course.sound, pieces: 1 },
    { course: course.article, pieces: 1 },
    { course: course.tokens, pieces: 1 },
  ]),
  courses: bought(course.boughtArticle, course.boughtSound, course.boughtFilm),
  collectedGoods: new Set(goods.slice(0, 18).map(({ id }) => id)),
  collectedCourses: new Set([
    course.column,
    course.onShelf,
    course.film,
    course.boughtSound,
    course.freeArticle,
    course.deleted,
  ]),
  viewedGoods: viewed(),
  readPosts: read(),
  // In each shop: one that can be used, a large one, a used one and one that has expired.
  coupons: new Map(
    [1, 2, 3, 6, 101, 103, 105, 106]
      .map(id => [id, {}] as const)
      .concat([
        [5, { used: Date.now() - 2 * day }],
        [102, { used: Date.now() - day }],
      ]),
  ),
  membership: Date.now() + 200 * day,
})

/** What a member has on the first day: older ones have bought and collected something, newcomers nothing. */
export function seedBelongings(member: Member): Belongings {
  const { uid, level } = member
  const nothing: Belongings = {
    cart: [],
    courses: new Map(),
    collectedGoods: new Set(),
    collectedCourses: new Set(),
    viewedGoods: [],
    readPosts: new Map(),
    coupons: new Map(),
    addresses: seedAddresses(member),
  }
  if (level < 2) return nothing
  if (uid === knownMembers.member) return { ...nothing, ...ordinary() }
  return {
    ...nothing,
    cart: cartOf([{ goods: goods[uid % 12]?.id, pieces: 1 }]),
    courses: bought(1 + (uid % courses.length)),
    // The administrator has collected 120 things.
    collectedGoods: new Set(
      uid === knownMembers.admin ? goods.map(({ id }) => id) : [item.pot, 5 + (uid % 20)],
    ),
    collectedCourses: new Set(
      uid === knownMembers.admin ? courses.slice(0, 25).map(({ id }) => id) : [course.column],
    ),
    coupons: new Map([[1, {}]]),
    membership: { [knownMembers.admin]: 'endless' as const, [knownMembers.forumAdmin]: Date.now() - 3 * day }[
      uid
    ],
  }
}
