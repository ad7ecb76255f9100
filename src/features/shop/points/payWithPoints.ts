import { myScore } from '@/api/signIn'
import { amountOf } from '@/api/money'
import type { PricePlan } from '@/api/records'
import { isLost, isOk, isOn } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { isUnsettled, type Payable } from '@/store/keptOrders'
import { payOrder, tellNoResult } from '../payment'

/** How many points the member has, of the kind that a price asks for; nothing when the site doesn't tell. */
async function pointsFor({ jifen_name = '' }: PricePlan) {
  const reply = await unlessLeft(myScore())
  if (!reply) return 'left'
  if (isLost(reply)) return 'lost'
  const kind = isOk(reply) && reply.data.find(({ name }) => name === jifen_name)
  return kind ? amountOf(kind.value) : undefined
}

/**
 * Tells a member who has too few points, or whose points didn't come, before they order or pay: a payment app would take
 * the money all the same.
 */
export async function lacksPoints(plan: PricePlan) {
  const { is_jifen, jifen_num, jifen_name = '' } = plan
  const has = isOn(is_jifen) ? await pointsFor(plan) : undefined
  if (has === 'lost') toast('网络繁忙')
  if (has === 'lost' || has === 'left') return true
  const lacking = has === undefined ? 0 : amountOf(jifen_num) - has
  if (lacking > 0) toast(`还差 ${lacking} ${jifen_name}`)
  return lacking > 0
}

/** Asks the member, then pays an order that costs only points. `false`: it isn't paid, and the member knows why. */
export async function payWithPoints(order: Payable, plan: PricePlan): Promise<boolean> {
  const { jifen_num = 0, jifen_name = '' } = plan
  const has = await pointsFor(plan)
  if (has === 'left') return false
  const balance =
    typeof has === 'number' &&
    `\n现有 ${has} ${jifen_name}，兑换后剩余 ${has - amountOf(jifen_num)} ${jifen_name}`
  const content = `本次兑换将消耗 ${jifen_num} ${jifen_name}${balance || ''}`
  if (!(await ask({ title: '兑换确认', content }))) return false
  const payment = await withSpinner(payOrder(order, 'score'))
  const isPaid = payment.state === 'paid'
  if (isUnsettled(payment)) await tellNoResult(order)
  // They have just read that it was another order.
  else toast(isPaid && !payment.by ? '兑换成功' : payment.info)
  return isPaid
}
