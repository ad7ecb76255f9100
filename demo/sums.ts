import type { PricePlan } from '@/api/records'

/** What members collect by what they do, under the names that their records have for it. */
export const scores = { exp: '经验', score1: '积分', score2: '贡献', score3: '人气', score4: '声望' }
/** Everybody has these; the others are rare. */
export const usualScores = ['exp', 'score1', 'score2'] as const
export type Score = keyof typeof scores
export const isScore = (flag: unknown): flag is Score => String(flag) in scores

/** `frozen` is money on its way out of the wallet, `tokens` are the site's own. */
export type Currency = 'yuan' | 'frozen' | 'tokens' | Score

/** What something costs, or what comes in and goes out, each in its own unit: `{ yuan: 9.9, score1: 100 }`. */
export type Sums = Partial<Record<Currency, number>>

export const times = (sums: Sums, factor: number): Sums =>
  Object.fromEntries(Object.entries(sums).map(([currency, amount]) => [currency, amount * factor]))

/** The wallet's money and its tokens, points, and the apps that pay from elsewhere. */
export type Method = 'yue' | 'virtual' | 'integral' | 'weixin_app' | 'alipay' | 'apple_iap'

export const isOutside = (method?: Method) =>
  method === 'weixin_app' || method === 'alipay' || method === 'apple_iap'

/** What has come in and gone out, in whole cents; what a payment app has paid was never in the purse. */
export const total = (entries: { sums: Sums; method?: Method }[], currency: Currency) =>
  entries
    .filter(({ method }) => isScore(currency) || !isOutside(method))
    .reduce((sum, { sums }) => sum + Math.round((sums[currency] ?? 0) * 100), 0) / 100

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
  jifen_name: scores.score1,
})
