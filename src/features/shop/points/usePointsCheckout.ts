import { computed } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { amountOf, planOf, planOfOrder } from '@/api/money'
import { infoOf, isOk, isSameId, reasonOf } from '@/api/reply'
import { confirmPointsOrder, createPointsOrder, getPointsOrder } from '@/api/pointsMall'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { on } from '@/store/events'
import type { Payable } from '@/store/keptOrders'
import { useWritingUntilSent } from '@/store/keptWriting'
import { type NewOrder, openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { useGoingOn } from '@/ui/useGoingOn'
import { useShippingAddress } from '../addresses'
import { type OrderMaker, orderOnce } from '../payment'
import { lacksPoints, payWithPoints } from './payWithPoints'
import { paidWith } from './pointsPrice'

/** An order of the points mall that is about to be made. */
export function usePointsCheckout() {
  const { id = '' } = usePage().query
  const name = `prize ${id}`
  const store = useStore()
  const goOn = useGoingOn()
  const draft = useQuery(() => confirmPointsOrder({ productId: id, totalNum: 1 }))
  const { writing, open, keep, drop, id: noteId } = useWritingUntilSent<{ mark: string }>()
  open(name, { mark: '' })
  // The address is chosen for this exchange alone: the next one for the same goods has another note.
  keep()
  const shipping = useShippingAddress('points', noteId())
  const shownAddress = computed(() => ifKnown(shipping.address.now) || undefined)
  const note = computed(() => writing.value ?? { mark: '' })
  let sent: string | undefined

  const make: OrderMaker = async open => {
    // The same key would give the earlier order again, with its old address and note.
    const asked = JSON.stringify([shownAddress.value, note.value])
    if (sent !== undefined && sent !== asked) await draft.renew()
    sent = asked
    const known = ifKnown(draft.now)
    if (!known) return
    const { orderKey, productInfo } = known
    const reply = await withSpinner(
      open(createPointsOrder)({
        productId: productInfo.id,
        addressId: shownAddress.value?.id,
        totalNum: 1,
        mark: note.value.mark,
        midkey: aesEncrypt(orderKey),
      }),
    )
    if (!isOk(reply)) return void toast(infoOf(reply) || '下单失败')
    return {
      orderId: reply.data.result,
      purchase: 'points',
      storeName: productInfo.store_name,
      totalPrice: reply.data.pay_price,
      ...paidWith(planOf(productInfo)),
      id,
      writing: noteId(),
    }
  }

  let isOver = false
  /** Ends the page's work: a later tap orders nothing more. */
  function finish() {
    isOver = true
    paying = undefined
    drop(name)
    shipping.drop()
    void store.updateUserInfo({ force: true })
  }
  function show({ orderId }: Payable) {
    finish()
    void goOn(() => redirect(toAddress('/packageC/points-order/detail', { id: orderId })), { after: 1000 })
  }
  /** The order that is being paid here. The back end may confirm that only later. */
  let paying: NewOrder | undefined
  on('paid', ({ orderId }) => paying && isSameId(orderId, paying.orderId) && show(paying))

  function payMoney(due: Parameters<typeof openPay>[0]) {
    finish()
    return goOn(() => openPay(due, { replace: true }))
  }

  async function order() {
    const now = ifKnown(draft.now)
    if (isOver || !now) return
    const plan = planOf(now.productInfo)
    if (await lacksPoints(plan)) return
    const terms = [plan, shownAddress.value, note.value]
    const made = await orderOnce([`points ${id}`], make, { terms, paid: show })
    if (!made) return
    if (amountOf(made.totalPrice)) return payMoney(made)
    const reply = await unlessLeft(getPointsOrder({ uni: made.orderId }))
    if (!reply) return
    if (!isOk(reply)) return toast(reasonOf(reply))
    // A new order doesn't always tell its price.
    if (amountOf(reply.data.pay_price)) return payMoney({ ...made, totalPrice: reply.data.pay_price })
    paying = made
    await payWithPoints(made, planOfOrder(reply.data))
  }

  return { draft, shipping, note, order }
}
