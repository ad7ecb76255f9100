import { myScore } from '@/api/signIn'
import { amountOf } from '@/api/money'
import type { PricePlan } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { answered } from '@/ui/answered'
import { payOrder, tellNoResult } from '../payment'

/** What the member has of these points, and would have afterwards; nothing when nobody can tell. */
async function balanceAfter({ jifen_num, jifen_name = '' }: PricePlan) {
  const reply = await answered(myScore())
  const kind = isOk(reply) && reply.data.find(({ name }) => name === jifen_name)
  if (!kind) return ''
  const has = amountOf(kind.value)
  const left = has - amountOf(jifen_num)
  return `\n现有 ${has} ${jifen_name}${left < 0 ? '' : `，兑换后剩余 ${left} ${jifen_name}`}`
}

/** Pays an order that costs no money, after a question. False when it isn't paid; the member knows why. */
export async function payWithPoints(orderId: Id, plan: PricePlan): Promise<boolean> {
  const cost = `本次兑换将消耗 ${plan.jifen_num ?? 0} ${plan.jifen_name ?? ''}`
  if (!(await ask({ title: '兑换确认', content: cost + (await balanceAfter(plan)) }))) return false
  const { outcome, info } = await answered(payOrder({ orderId, purchase: 'points' }, 'score'))
  if (outcome === 'unknown') await tellNoResult()
  else toast(outcome === 'done' ? '兑换成功' : info)
  return outcome === 'done'
}
