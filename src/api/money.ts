import type { Numeric, PricePlan } from './records'
import type { PointsGoodsRecord, PointsOrderRecord } from './shopRecords'

/** Reads a sum as the back end writes it: 12.5, "12.50", "1,200.00". What is no sum counts as 0. */
export const amountOf = (text?: Numeric) => Number.parseFloat(String(text ?? '').replaceAll(',', '')) || 0

/** Adds up in whole cents: 0.1 and 0.2 are 0.3. A discount is given as a negative number. */
export const sumOf = (...amounts: (Numeric | undefined)[]) =>
  amounts.reduce<number>((cents, amount) => cents + Math.round(amountOf(amount) * 100), 0) / 100

interface Priced {
  cash_type?: Numeric
}
/** Whether a course or an order is priced in the site's tokens: 1, or nothing, stands for yuan. */
export const isInTokens = ({ cash_type }: Priced = {}) => Number(cash_type ?? 1) !== 1
/** The money of a price plan is in tokens only where it says 2. */
export const isPlanInTokens = ({ cash_type }: Priced = {}) => Number(cash_type) === 2

/** The price of goods of the points mall. */
export const planOf = ({ price_project }: PointsGoodsRecord): PricePlan => price_project?.item?.[0] ?? {}

/**
 * What an order of the points mall costs beside its sum of money. Its points are those of the day when it was made; what
 * it doesn't tell is as with its goods.
 */
export function planOfOrder({ pay_score, cash_type, product_info }: PlannedOrder): PricePlan {
  const plan = planOf(product_info)
  const points = amountOf(pay_score) ? { is_jifen: 1, jifen_num: pay_score } : {}
  return { ...plan, cash_type: cash_type ?? plan.cash_type, ...points }
}
type PlannedOrder = Partial<PointsOrderRecord> & Pick<PointsOrderRecord, 'product_info'>
