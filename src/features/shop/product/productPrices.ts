import type { ProductRecord, Sku } from '@/api/mall'
import { amountOf } from '@/api/money'
import type { InitConfig } from '@/api/initConfig'
import { isOn } from '@/api/reply'
import { moneyText } from '@/ui/texts/moneyText'
import { planText, type PriceLine } from '../goods'

type Settings = Pick<InitConfig, 'membership_is_open' | 'group_payment_is_open'>

/** The prices at the head of a product's page: what it costs, and a former or a members' price beside that. */
export function headPrices(
  goods: Partial<ProductRecord>,
  sku: Sku | undefined,
  { membership_is_open, group_payment_is_open }: Settings,
): PriceLine[] {
  const [plan] = isOn(group_payment_is_open) ? (goods.price_project?.item ?? []) : []
  const price = moneyText(sku?.price ?? goods.price)
  const before = sku?.old_price ?? goods.ot_price
  const former = amountOf(before) ? moneyText(before) : ''
  const hasMemberships = isOn(membership_is_open)
  const lines: PriceLine[] =
    hasMemberships && isOn(goods.is_member_goods)
      ? [{ text: former }, { text: planText(plan) || price, forMembers: true }]
      : hasMemberships && isOn(goods.is_member_discount)
        ? [
            { text: planText(plan) || price },
            {
              text: planText(plan, { isMember: true }) || moneyText(sku?.member_price ?? goods.member_price),
              forMembers: true,
            },
          ]
        : [{ text: price }, { text: former, isFormer: true }]
  return lines.filter(({ text }) => text)
}

/** What a member earns when somebody buys through their link, in yuan. For a specification it is rounded down. */
export const commissionOf = (goods: Partial<ProductRecord>, sku?: Sku) =>
  sku ? Math.trunc(amountOf(sku.strip_num)) : amountOf(goods.seller_back)
