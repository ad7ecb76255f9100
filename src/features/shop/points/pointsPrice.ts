import { isPlanInTokens } from '@/api/money'
import type { GoodsRecord, PricePlan } from '@/api/records'
import { isOn } from '@/api/reply'
import type { PointsGoodsRecord } from '@/api/shopRecords'
import { money } from '../goods'

/** Whole yuan keep one place: 12.00 reads 12.0. */
const formatCashAmount = (amount: unknown) => String(amount ?? '0.0').replace(/\.00$/, '.0')

/** What goods of the points mall cost, in money, points or both. */
export function formatPointsPrice(plan: PricePlan = {}) {
  const { is_cash, amount, is_jifen, jifen_num = 0, jifen_name = '' } = plan
  const cash = isPlanInTokens(plan) ? money(amount, true) : `￥${formatCashAmount(amount)}`
  return [isOn(is_cash) && cash, isOn(is_jifen) && jifen_num + jifen_name].filter(Boolean).join('+')
}

export const planOf = ({ price_project }: PointsGoodsRecord) => price_project?.item?.[0] ?? {}

/** How often it was taken; some of that is the site's own. */
export const takenOf = ({ sales, ficti }: PointsGoodsRecord) => (Number(sales) || 0) + (Number(ficti) || 0)

/** As the cards of all shops draw goods. */
export const asCard = (item: PointsGoodsRecord): GoodsRecord => ({
  id: item.id,
  store_name: item.store_name,
  image: item.image || item.image_350,
  sales: takenOf(item),
})
