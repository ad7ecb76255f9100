import { amountOf, isPlanInTokens, planOfOrder } from '@/api/money'
import type { GoodsRecord, Numeric, PricePlan } from '@/api/records'
import { isOn } from '@/api/reply'
import type { PointsGoodsRecord, PointsOrderRecord } from '@/api/shopRecords'
import { moneyText } from '@/ui/texts/moneyText'

/** What an order costs beside its points: money, or the site's tokens. */
export const cashText = (order: PointsOrderRecord, amount?: Numeric) =>
  moneyText(amount ?? 0, isPlanInTokens(planOfOrder(order)))

/** The points that an order costs; nothing when it costs only money. */
export function scoreText(order: PointsOrderRecord) {
  const { is_jifen, jifen_num, jifen_name } = planOfOrder(order)
  return isOn(is_jifen) ? `${amountOf(jifen_num)}${jifen_name || '积分'}` : undefined
}

/** What the pay page is told of a price. */
export const paidWith = (plan: PricePlan) =>
  ({
    ways: isPlanInTokens(plan) ? 'tokens' : 'money',
    pointsNum: isOn(plan.is_jifen) ? plan.jifen_num : undefined,
    pointsName: plan.jifen_name,
  }) as const

/** How many members have got the goods. The site may add some to the true number (`ficti`). */
export const takenOf = ({ sales, ficti }: PointsGoodsRecord) => (Number(sales) || 0) + (Number(ficti) || 0)

/** Goods of the points mall in the form that cards of goods take. */
export const asCard = (item: PointsGoodsRecord): GoodsRecord => ({
  id: item.id,
  store_name: item.store_name,
  image: item.image || item.image_350,
  sales: takenOf(item),
  stock: item.stock,
})
