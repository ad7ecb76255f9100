import { computed, ref, shallowRef } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { amountOf, isPlanInTokens } from '@/api/money'
import { infoOf, isOk, isOn } from '@/api/reply'
import { confirmPointsOrder, createPointsOrder } from '@/api/pointsMall'
import type { PointsGoodsRecord } from '@/api/shopRecords'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useKeptWriting } from '@/store/keptWriting'
import { launched } from '@/store/launched'
import { openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { answered } from '@/ui/answered'
import { ifKnown } from '@/ui/useAnswer'
import { useGoingOn } from '@/ui/useGoingOn'
import { useShippingAddress } from '../addresses'
import { payWithPoints } from './payWithPoints'
import { planOf } from './pointsPrice'

interface Draft {
  productInfo: PointsGoodsRecord
  orderKey: string
}

/** An order as it was made: it is offered again as long as nothing about it has changed. */
interface Made {
  uni: string
  price: number
  /** The address as it was then: the member may have changed it since. */
  address: string
  mark: string
}

/** Goods of the points mall, about to become the member's. */
export function usePointsCheckout() {
  const { id = '' } = usePage().query
  const name = `prize ${id}`
  const store = useStore()
  const goOn = useGoingOn()
  const draft = shallowRef<Draft>()
  const problem = ref('')
  const shipping = useShippingAddress('points', name)
  const shownAddress = computed(() => ifKnown(shipping.address.now) || undefined)
  const { writing, open, drop } = useKeptWriting<{ mark: string }>()
  open(name, { mark: '' })
  const note = computed(() => writing.value ?? { mark: '' })
  let made: Made | undefined
  let sent: string | undefined

  async function confirm() {
    const reply = await confirmPointsOrder({ productId: id, totalNum: 1 })
    if (isOk(reply)) draft.value = reply.data
    return infoOf(reply)
  }
  async function load() {
    await launched
    problem.value = ''
    const info = await confirm()
    if (!draft.value) problem.value = info || '商品不存在'
  }
  void load()

  /** The order for what stands on the page; a changed note or address needs a new one. */
  async function orderNow(): Promise<Made | undefined> {
    const address = JSON.stringify(shownAddress.value ?? '')
    const { mark } = note.value
    if (made?.address === address && made.mark === mark) return made
    // The key of an order that was asked for gives that order again, with the address that it had.
    const asked = address + mark
    if (sent !== undefined && sent !== asked) await confirm()
    sent = asked
    if (!draft.value) return
    const { orderKey, productInfo } = draft.value
    const reply = await createPointsOrder({
      productId: productInfo.id,
      addressId: shownAddress.value?.id,
      totalNum: 1,
      mark,
      midkey: aesEncrypt(orderKey),
    })
    if (!isOk(reply)) return void toast(infoOf(reply) || '下单失败')
    made = { uni: reply.data.result, price: amountOf(reply.data.pay_price), address, mark }
    return made
  }

  function finish() {
    drop(name)
    shipping.drop()
    void store.updateUserInfo({ force: true })
  }

  let isOver = false
  async function order() {
    if (isOver || !draft.value) return
    const { productInfo } = draft.value
    const ready = await answered(orderNow())
    if (!ready) return
    const plan = planOf(productInfo)
    if (ready.price) {
      isOver = true
      finish()
      return goOn(() =>
        openPay(
          {
            orderId: ready.uni,
            purchase: 'points',
            storeName: productInfo.store_name,
            ways: isPlanInTokens(plan) ? 'tokens' : 'money',
            totalPrice: ready.price,
            id,
          },
          { replace: true },
        ),
      )
    }
    if (!(await payWithPoints(ready.uni, plan))) return
    isOver = true
    finish()
    await goOn(() => redirect(toAddress('/packageC/points-order/detail', { id: ready.uni })), { after: 1000 })
  }

  return {
    draft,
    problem,
    load,
    shipping,
    note,
    order,
    /** Whether money is due beside the points. */
    costsMoney: computed(() => {
      const plan = draft.value && planOf(draft.value.productInfo)
      return isOn(plan?.is_cash) && amountOf(plan?.amount) > 0
    }),
  }
}
