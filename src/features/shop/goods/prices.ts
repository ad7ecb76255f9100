import { amountOf, isInTokens, isPlanInTokens, sumOf } from '@/api/money'
import type { GoodsRecord, Numeric, PricePlan } from '@/api/records'
import { isOn } from '@/api/reply'
import type { MoneyShop } from '@/api/shops'
import { moneyText } from '@/ui/texts/moneyText'

interface Buyer {
  /** Whether the buyer has a membership, and pays less. */
  isMember?: boolean
  /** How much money the buyer saves by giving points. */
  deduction?: Numeric
}

/** One of the prices at the head of a page that sells something. */
export interface PriceLine {
  text: string
  /** The price for members with a membership. */
  forMembers?: boolean
  /** The former price, struck through. */
  isFormer?: boolean
}

/** The price of a plan: money, points or both. Empty when the plan names none. */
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

/** The price of goods in a list. */
export function listPrice(item: GoodsRecord, shop: MoneyShop) {
  if (isOn(item.is_free) && isOn(item.free_show)) return '免费'
  const forMembers = isOn(item.is_member_discount) || isOn(item.is_member_goods)
  // The number 0 means that there is no price; the text "0.00" is one.
  const price = (forMembers && item.member_price?.valueOf()) || item.price?.valueOf() || undefined
  if (shop === 'school') return moneyText(price, isInTokens(item))
  const { jifen_name } = item
  if (!jifen_name) return moneyText(price)
  // The price is in points, or has both: "30.0+200".
  return price ? `${String(price).includes('+') ? '￥' : ''}${price}${jifen_name}` : ''
}
