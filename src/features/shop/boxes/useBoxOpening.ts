import { ref, shallowRef } from 'vue'
import { boxGetOrderInfo, type PrizeOrder } from '@/api/boxes'
import { type Id, isOk } from '@/api/reply'
import { loadPicture } from '@/kit/canvas'
import { toast } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { keepInQuery } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { takeNote } from '@/store/opened'
import { pictureAddress } from '@/ui/pictures/picture'
import { useGoingOn } from '@/ui/useGoingOn'
import { tellShown, untilPaid } from '../payment'
import { prizeOf } from './prizes'

/** Opens a box as soon as the back end knows that it is paid, and then shows the prize. */
export function useBoxOpening(orderId: Id, close: () => void) {
  const page = usePage()
  const goOn = useGoingOn()
  const state = ref<'opening' | 'won' | 'late'>('opening')
  const order = shallowRef<PrizeOrder>()
  // Taken now, so that no later prize is told with these words.
  const told = takeNote('boxAmaze')

  async function ask() {
    const reply = await boxGetOrderInfo({ order_id: orderId })
    // Some sites answer before they know of the payment.
    const isOpen = isOk(reply) && Number(reply.data.order_status) > 0 && Number(reply.data.order_status) < 5
    if (isOpen) order.value = reply.data
    return isOpen
  }

  async function open() {
    state.value = 'opening'
    const [isPaid] = await Promise.all([untilPaid(ask), wait(4000)])
    if (isPaid === undefined) return
    if (!order.value) return void (state.value = 'late')
    await Promise.race([loadPicture(pictureAddress(prizeOf(order.value).logo)), wait(1000)])
    void goOn(show)
  }
  void open()

  function show() {
    tellShown(orderId)
    // After a reload the same prize must not show once more.
    keepInQuery(page, 'orderId', '')
    if (Number(order.value?.order_status) !== 4) return close()
    state.value = 'won'
    if (told) toast(told)
  }

  return { state, order, open }
}
