import { amountOf, isInTokens, isPlanInTokens, sumOf } from '@/api/money'
import type { GoodsRecord, Numeric, PricePlan } from '@/api/records'
import { isOn } from '@/api/reply'
import type { MoneyShop } from '@/api/shops'
import { moneyText } from '@/ui/texts/moneyText'

interface Buyer {
  /** Pays less with a membership. */
  isMember?: boolean
  /** Comes off the money, for points that the buyer gives. */
  deduction?: Numeric
}

/** What goods cost in one of the ways in which they are paid; nothing for a plan that names no price. */
export function planText(plan: PricePlan = {}, { isMember, deduction = 0 }: Buyer = {}) {
  const { is_cash, amount, member_price, is_jifen, jifen_num = 0, jifen_name = '' } = plan
  const due = (isMember && member_price?.valueOf()) || sumOf(amount, -amountOf(deduction)).toFixed(2)
  return [
    isOn(is_cash) && moneyText(due, isPlanInTokens(plan)),
    isOn(is_jifen) && `${jifen_num}${jifen_name}`,
  ]
    .filter(Boolean)
    .join('+')
}

/** What lists say that goods cost. */
export function listPrice(item: GoodsRecord, shop: MoneyShop) {
  if (isOn(item.is_free) && isOn(item.free_show)) return '免费'
  const forMembers = isOn(item.is_member_discount) || isOn(item.is_member_goods)
  // A number 0 says that there is none.
  const price = (forMembers && item.member_price?.valueOf()) || item.price?.valueOf() || undefined
  if (shop === 'school') return moneyText(price, isInTokens(item))
  const { jifen_name } = item
  if (!jifen_name) return moneyText(price)
  // Points, after a sum of money where there is one.
  return price ? `${String(price).includes('+') ? '￥' : ''}${price}${jifen_name}` : ''
}
