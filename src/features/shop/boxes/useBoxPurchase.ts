import { boxCreateOrder } from '@/api/boxes'
import { type Id, isOk, wordsOf } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { expectPayment, openPay } from '@/store/openPay'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import { type OrderMaker, orderOnce } from '../payment'

/** Orders a box and leads to where it is paid. */
export function useBoxPurchase(boxId: () => Id) {
  const goOn = useGoingOn()
  expectPayment()

  const make: OrderMaker = async open => {
    const reply = await withSpinner(open(boxCreateOrder)({ box_id: boxId() }))
    if (!isOk(reply)) return void toast(wordsOf(reply))
    const { orderId, title, money, successTip } = reply.data
    return { orderId, storeName: title, totalPrice: money, successTip, boxId: boxId(), purchase: 'box' }
  }

  return singly(async () => {
    const order = await orderOnce([`box ${boxId()}`], make, {
      paid: ({ orderId }) =>
        goOn(() => redirect(toAddress('/packageD/blind-box/detail', { id: boxId(), orderId }))),
    })
    if (order) await openPay(order, { replace: true })
  })
}
