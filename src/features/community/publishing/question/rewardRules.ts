import { amountOf } from '@/api/money'
import type { UserScore } from '@/api/questions'
import { type Id, isOn, isSameId } from '@/api/reply'
import type { Reward } from '../writing'

/** The code for tokens, in the field that otherwise has the id of a kind of points. */
export const inTokens = 10000

/** Points or tokens for a bounty, and how much of them the asker has. */
interface RewardKind {
  id: Id
  name: string
  balance: number
}

/** What a bounty can be paid in on this site: each kind of points, and tokens. */
export function rewardKinds(
  { openScore, openMoney, scoreType = [], scoreInfo = {}, wallet = {} }: UserScore,
  tokenName = '',
  system: 'ios' | 'android',
): RewardKind[] {
  const tokens = system === 'ios' ? wallet.token_ios : wallet.token_other
  return [
    ...(isOn(openScore) ? scoreType : []).map(({ id, name, flag }) => ({
      id,
      name,
      balance: amountOf(scoreInfo[flag]),
    })),
    ...(isOn(openMoney) ? [{ id: inTokens, name: tokenName, balance: amountOf(tokens) }] : []),
  ]
}

const isSame = (promised: Reward | undefined, { id }: RewardKind) => isSameId(promised?.id, id)

/** Tokens have decimals, which don't add up exactly. */
const exact = (amount: number) => Number(amount.toFixed(2))

/** The largest bounty. What was promised before comes back, so it can be used again. */
export const mostBounty = (kind: RewardKind, promised?: Reward) =>
  exact(kind.balance + (isSame(promised, kind) ? Number(promised?.score) || 0 : 0))

/** What a changed bounty gives back to the asker, or still costs them, in words. */
export function changeOf(promised: Reward | undefined, kind: RewardKind, amount?: number) {
  const before = Number(promised?.score)
  if (!promised || !(before > 0)) return ''
  if (!isSame(promised, kind)) return `，发布后将退还您${promised.name}：${before}`
  const rest = exact(before - (amount ?? before))
  if (!rest) return ''
  return rest > 0 ? `，发布后将退还您${promised.name}：${rest}` : `，本次调整需补足${promised.name}：${-rest}`
}
