import type { Belongings, CartItem } from '../belongings'
import { courses } from './courses'
import { goods } from './goods'
import { knownCourses as course, knownGoods as item, knownMembers } from './known'
import type { Member } from './members'

const day = 86_400_000

const nothing = (): Belongings => ({
  cart: [],
  courses: new Map(),
  collectedGoods: new Set(),
  collectedCourses: new Set(),
})

const bought = (...ids: number[]): Belongings['courses'] =>
  new Map(
    ids.map((id, index) => [
      id,
      { bought: Date.now() - (index + 2) * 9 * day, read: Date.now() - index * day },
    ]),
  )

const cartOf = (lines: Omit<CartItem, 'id'>[]) => lines.map((line, index) => ({ id: index + 1, ...line }))

const ordinary = (): Belongings => ({
  cart: cartOf([
    { goods: item.choices, values: '米白,600毫升', pieces: 1 },
    // More than are left.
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
  ]),
})

/** Whoever has been here for a while has bought and collected something; newcomers have nothing. */
export function seedBelongings({ uid, level }: Pick<Member, 'uid' | 'level'>): Belongings {
  if (uid === knownMembers.member) return ordinary()
  if (level < 2) return nothing()
  return {
    ...nothing(),
    cart: cartOf([{ goods: goods[uid % 12]?.id, pieces: 1 }]),
    courses: bought(1 + (uid % courses.length)),
    collectedGoods: new Set([item.pot, 5 + (uid % 20)]),
    collectedCourses: new Set([course.column]),
  }
}
