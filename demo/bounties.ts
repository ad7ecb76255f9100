import { purseOf, type Score, scores } from './purse'
import type { Member, Question } from './seed'
import type { Site } from './site'

/** Kinds of points that members promise and pay each other for answers. */
export const scoreTypes: { id: number; name: string; flag: Score }[] = [
  { id: 1, name: scores.score1, flag: 'score1' },
  { id: 2, name: scores.score2, flag: 'score2' },
]
/** Stand where else the id of such a kind does. */
export const inTokens = 10_000
export const forNothing = 20_000

const scoreOf = (kind: number) => scoreTypes.find(({ id }) => id === kind)

export const kindName = ({ configuration }: Site, kind: number) =>
  kind === inTokens ? configuration.token_name : scoreOf(kind)?.name

/** Takes points from a member, or gives them back; false when they have too few. */
export function takePoints(site: Site, member: Member, kind: number, amount: number) {
  const { flag } = scoreOf(kind) ?? {}
  const purse = purseOf(site, member)
  if (!flag || purse[flag] < amount) return false
  purse[flag] -= amount
  return true
}

/** What a bounty still costs when it is changed; another kind of it is given back whole. */
export function bountyDue({ reward = 0, rewardIn = 1 }: Question, amount: number, kind: number) {
  const isSame = kind === rewardIn
  return { due: amount - (isSame ? reward : 0), back: isSame ? 0 : reward }
}

export const hasWallet = (site: Site, member?: Member) => !!member && purseOf(site, member).yue !== undefined
