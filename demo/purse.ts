import { badge, icon } from './pictures'
import type { Member } from './seed'
import { knownMembers } from './seed/known'
import type { Site } from './site'

/** What members collect by what they do, under the names that their records have for it. */
export const scores = { exp: '经验', score1: '积分', score2: '贡献' }
export type Score = keyof typeof scores
export const isScore = (flag: unknown): flag is Score => String(flag) in scores

/** All that a member has; money and tokens are missing until there is a payment password. */
export type Purse = Record<Score, number> & { yue?: number; virtual?: number }

const expOfLevel = 320
const topLevel = 15

/** Newcomers have neither money nor a payment password; everybody else's is 123456, and the forum's owner is short of tokens. */
export function purseOf({ purses }: Site, { uid, level }: Member): Purse {
  const known = purses.get(uid)
  if (known) return known
  const exp = level * expOfLevel + (uid % 9) * 30
  const virtual = uid === knownMembers.forumAdmin ? 5.5 : 30
  const purse =
    level < 2 ? { exp, score1: 0, score2: 0 } : { exp, score1: 1000, score2: 35, yue: 100, virtual }
  purses.set(uid, purse)
  return purse
}

/** As a member's record has them. */
export function scoresOf(site: Site, member: Member): Record<Score, number> {
  const { exp, score1, score2 } = purseOf(site, member)
  return { exp, score1, score2 }
}

/** Gives a member points; with enough experience they rise. */
export function earn(site: Site, member: Member, score: Score, amount: number) {
  const purse = purseOf(site, member)
  purse[score] += amount
  member.level = Math.min(topLevel, Math.floor(purse.exp / expOfLevel))
}

/** How far a member has come, and what is missing to the next level. */
export function gradeOf(site: Site, member: Member) {
  const { level } = member
  const next = level < topLevel ? (level + 1) * expOfLevel : 0
  return {
    grade: level,
    next,
    diff: next && next - purseOf(site, member).exp,
    icon: badge(`LV${level}`),
    image: icon('fluent--trophy-24-filled.png'),
    new_name: [level],
  }
}
