import type { PricePlan } from '@/api/records'
import type { Score } from './purse'

/** The wallet's money, the site's tokens, and what members collect by what they do. */
export type Currency = 'yuan' | 'tokens' | Score

/** What something costs, or what comes in and goes out, each in its own unit: `{ yuan: 9.9, score1: 100 }`. */
export type Sums = Partial<Record<Currency, number>>

/** As the back end writes amounts. */
export const yuan = (amount: number) => amount.toFixed(2)

/** `forMembers`: the money part for those who pay for a membership. */
export type Plan = Sums & { forMembers?: number }

export const planRecord = ({ yuan: money, tokens, score1: points, forMembers }: Plan): PricePlan => ({
  is_cash: money || tokens ? 1 : 0,
  cash_type: tokens ? 2 : 1,
  amount: yuan(money ?? tokens ?? 0),
  member_price: yuan(forMembers ?? money ?? tokens ?? 0),
  is_jifen: points ? 1 : 0,
  jifen_num: points ?? 0,
  jifen_name: '积分',
})
