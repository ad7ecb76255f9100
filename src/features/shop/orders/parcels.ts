import type { courierCalls } from '@/api/mall'
import { isOk, type Outcome, wordsOf } from '@/api/reply'
import type { OrderRecord } from '@/api/shopRecords'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { orDone } from '@/ui/orDone'
import { withSpinner } from '@/ui/withSpinner'

const courierPages = {
  mall: '/packageB/logistics/logistics',
  points: '/packageC/points-order/logistics',
} as const

/** Opens the page that tells where a parcel is. */
export const followParcel = (
  courier: keyof typeof courierCalls,
  { ShipperCode, order_sn }: Pick<OrderRecord, 'ShipperCode' | 'order_sn'>,
) => push(toAddress(courierPages[courier], { ShipperCode, order_sn }))

/**
 * Tells the back end that everything has come, once the member is sure. `check` loads the order anew and says whether
 * it counts as received, in case the answer is no yes.
 */
export async function confirmReceipt(
  send: () => Promise<Outcome>,
  check: () => Promise<boolean>,
  told = '收货成功',
) {
  const content = '请确定您已收到货物且无误后再确认收货'
  if (!(await ask({ title: '确认收货', content }))) return
  const reply = await withSpinner(orDone(send(), check))
  toast(isOk(reply) ? told : wordsOf(reply))
  if (isOk(reply)) await check()
}
