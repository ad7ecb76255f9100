import { isPlanInTokens } from '@/api/money'
import type { GoodsRecord, Numeric } from '@/api/records'
import type { PointsGoodsRecord, PointsOrderRecord } from '@/api/shopRecords'
import { moneyText } from '@/ui/texts/moneyText'

export const planOf = ({ price_project }: PointsGoodsRecord) => price_project?.item?.[0] ?? {}

/** What an order costs beside its points: money, or the site's tokens. */
export const cashText = ({ product_info }: PointsOrderRecord, amount?: Numeric) =>
  moneyText(amount ?? 0, isPlanInTokens(planOf(product_info)))

/** The points that an order costs; nothing when it costs only money. */
export const scoreText = ({ product_info, pay_score }: PointsOrderRecord) =>
  Number(pay_score) ? `${pay_score}${planOf(product_info).jifen_name || '积分'}` : undefined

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
