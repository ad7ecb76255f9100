import type { PricePlan } from '@/api/records'

/** The kinds of points that members earn, by their names in records. */
export const scores = { exp: '经验', score1: '积分', score2: '贡献', score3: '人气', score4: '声望' }
/** The kinds that everybody has. The others are rare. */
export const usualScores = ['exp', 'score1', 'score2'] as const
export type Score = keyof typeof scores
export const isScore = (flag: unknown): flag is Score => String(flag) in scores

/** `frozen` is money on its way out of the wallet, `tokens` are the site's own. */
export type Currency = 'yuan' | 'frozen' | 'tokens' | Score

/** An amount in several units, such as a price or an entry: `{ yuan: 9.9, score1: 100 }`. */
export type Sums = Partial<Record<Currency, number>>

export const times = (sums: Sums, factor: number): Sums =>
  Object.fromEntries(Object.entries(sums).map(([currency, amount]) => [currency, amount * factor]))

/** The ways to pay: with the wallet's money or tokens, with points, or by a payment app. */
export type Method = 'yue' | 'virtual' | 'integral' | 'weixin_app' | 'alipay' | 'apple_iap'

export const isOutside = (method?: Method) =>
  method === 'weixin_app' || method === 'alipay' || method === 'apple_iap'

/** The sum of entries, in whole cents. It leaves out what a payment app has paid, which was never in the wallet. */
export const total = (entries: { sums: Sums; method?: Method }[], currency: Currency) =>
  entries
    .filter(({ method }) => isScore(currency) || !isOutside(method))
    .reduce((sum, { sums }) => sum + Math.round((sums[currency] ?? 0) * 100), 0) / 100

/** An amount as the back end writes it. */
export const yuan = (amount: number) => amount.toFixed(2)

/** `forMembers`: the price in money for members with a paid membership. */
export type Plan = Sums & { forMembers?: number }

/** The price that lists show: the one for members with a paid membership, if there is any. */
export const listedPrice = ({ price, forMembers }: { price: number; forMembers?: number }) =>
  forMembers ?? price

export const planRecord = ({ yuan: money, tokens, score1: points, forMembers }: Plan): PricePlan => ({
  is_cash: money || tokens ? 1 : 0,
  cash_type: tokens ? 2 : 1,
  amount: yuan(money ?? tokens ?? 0),
  member_price: yuan(forMembers ?? money ?? tokens ?? 0),
  is_jifen: points ? 1 : 0,
  jifen_num: points ?? 0,
  jifen_name: scores.score1,
})
