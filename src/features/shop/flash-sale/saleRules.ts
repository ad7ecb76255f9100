import type { SaleGoods, SaleSlot } from '@/api/offers'

/** The words on goods of a flash sale. `refusal`: why they can't be bought now. */
export function saleWords({ status }: Pick<SaleSlot, 'status'>, { stock = 0 }: Pick<SaleGoods, 'stock'>) {
  if (Number(status) === 2) return { progress: '即将开始', button: '未开始', refusal: '活动尚未开始' }
  if (Number(status) === 0) return { progress: '已结束', button: '已结束', refusal: '活动已结束' }
  if (Number(stock) === 0) return { progress: '已抢完', button: '已抢完', refusal: '已经抢光了哦' }
  return { progress: `仅剩${stock}件`, button: '马上抢' }
}
