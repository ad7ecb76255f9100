import { balanceOf, addEntry } from '../shop/money'
import type { Member, Question } from '../seed'
import type { Site } from '../site'
import { type Score, scores } from '../sums'

/** Kinds of points that members promise and pay each other for answers. */
export const scoreTypes: { id: number; name: string; flag: Score }[] = [
  { id: 1, name: scores.score1, flag: 'score1' },
  { id: 2, name: scores.score2, flag: 'score2' },
]
/** The code for tokens, in fields that otherwise have the id of such a kind. */
export const inTokens = 10_000
export const freeToRead = 20_000

const scoreOf = (kind: number) => scoreTypes.find(({ id }) => id === kind)

export const kindName = ({ configuration }: Site, kind: number) =>
  kind === inTokens ? configuration.token_name : scoreOf(kind)?.name

/**
 * Takes points or tokens from a member, or gives them some when the amount is negative; false when they have too few.
 * `bill` is the kind of bill for tokens: 21 for an accepted answer, 23 for what comes back, 25 for readers who pay.
 */
export function takeAtOnce(
  site: Site,
  member: Member,
  kind: number,
  amount: number,
  info: string,
  bill: 21 | 23 | 25 = 23,
) {
  const currency = kind === inTokens ? 'tokens' : scoreOf(kind)?.flag
  if (!currency || balanceOf(site, member, currency) < amount) return false
  if (amount) addEntry(site, member, { [currency]: -amount }, { info, bill })
  return true
}

/** What a changed bounty still costs. When its kind changes, the old one is given back in full. */
export function bountyDue({ reward = 0, rewardIn = 1 }: Question, amount: number, kind: number) {
  const isSame = kind === rewardIn
  return { due: amount - (isSame ? reward : 0), back: isSame ? 0 : reward }
}
