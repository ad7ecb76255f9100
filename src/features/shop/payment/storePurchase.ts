import { ask, showLoading } from '@/kit/dialogs'
import { buyInStore, restorePurchases } from '@/kit/otherApps'
import { isGuestBuyer, noteGuestPurchase } from '@/store/guestBuyer'
import { getUserId } from '@/api/session'
import { keptOrders, type Payable } from '@/store/keptOrders'
import { useStore } from '@/store/root'
import { takeOverOrders } from './earlierOrders'
import { inTime, settle } from './askIfPaid'
import { wordsFor } from './orderStates'
import { beginPayment, followPayments, paid, payAlone, type Payment } from './payAlone'
import { deliverReceipts, isOwnReceipt, noteReceipt } from './receipts'

/** Delivers everything that was paid for and hasn't arrived, and tells the member. */
export async function claimPurchases() {
  takeOverOrders()
  await deliverReceipts()
  followPayments()
}

/** Brings back what the member, or a guest, has bought in the phone's own store, and tells how it went. */
export async function restoreBought() {
  if (!isGuestBuyer() && !(await useStore().checkLogin())) return
  const isDone = await showLoading(restorePurchases().catch(console.error), '正在恢复中....')
  const problem = isDone ? await deliverReceipts() : '恢复失败，请稍后再试'
  await ask({ content: problem ?? '恢复成功，所有购买已恢复', confirmText: '好的', showCancel: false })
}

async function askToLogIn() {
  const content = '已付款，重新登录后即可到账'
  if (await ask({ content, confirmText: '去登录' })) await useStore().checkLogin()
}

const waits = ({ orderId }: Payable): Payment => ({
  state: 'waits',
  info: `${wordsFor(keptOrders.of(orderId))}，如未到账请点击“恢复购买”`,
})

/** Pays an order in the phone's own store. After that the money is gone, even if the receipt gets lost. */
export const buyOrder = (order: Payable, productId: string) =>
  payAlone(order, async (): Promise<Payment> => {
    // The login may end while the store asks.
    const uid = getUserId()
    beginPayment(order, 'apple_iap')
    const { orderId } = order
    const outcome = await buyInStore(productId, receipt => {
      const bought = { orderId, receipt, uid }
      noteReceipt(bought)
      keptOrders.keep(order, { state: 'waits', isTold: true, paidAt: Date.now() })
      if (isOwnReceipt(bought)) {
        noteGuestPurchase()
        followPayments()
      } else if (!getUserId()) void askToLogIn()
    })
    if (outcome === 'unknown') {
      // It may have been paid there a moment ago.
      keptOrders.keep(order, { paidAt: Date.now() })
      return waits(order)
    }
    if (outcome === 'done')
      return (await deliverReceipts(orderId)) ? waits(order) : { state: 'paid', info: '支付成功' }
    // An earlier try may have arrived meanwhile.
    if ((await inTime(settle(order))) === 'paid') return paid
    keptOrders.keep(order, { state: 'due' })
    return { state: 'cancelled', info: '' }
  })
