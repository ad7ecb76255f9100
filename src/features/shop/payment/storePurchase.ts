import { sendReceipt } from '@/api/payments'
import { endExpiredLogin } from '@/api/loginWatch'
import { type Id, isOk, isSameId, reasonOf } from '@/api/reply'
import { ask, showLoading } from '@/kit/dialogs'
import { buyInStore, restorePurchases } from '@/kit/otherApps'
import { isGuestBuyer, noteGuestPurchase } from '@/store/guestBuyer'
import { getUserId } from '@/api/tokens'
import { keptOrders, type Payable, type Receipt, receipts } from '@/store/keptOrders'
import { useStore } from '@/store/root'
import { takeOverOrders } from './earlierOrders'
import { followPayments, type Payment, payAlone, tellPaid } from './followPayment'
import { wordsFor } from './orderStates'
import { askState } from './readOrder'

const kept = () => receipts.get() ?? []
const forget = (gone: Receipt) => receipts.set(kept().filter(({ receipt }) => receipt !== gone.receipt))

/** Whether a receipt belongs to whoever uses the app now. Another member's has to wait for them. */
function isOwn({ uid }: Receipt) {
  // With an expired login the receipt would count as a guest's, and be lost.
  endExpiredLogin()
  return !uid || isSameId(uid, getUserId())
}

/** Sends a receipt, which stays on the phone until the back end has taken it. Gives the reason when it has to wait. */
async function deliver(receipt: Receipt): Promise<string | undefined> {
  const { orderId } = receipt
  const reply = await sendReceipt({
    order_id: orderId,
    paytype: 'apple_iap',
    receipt_data: receipt.receipt,
    type: 'production',
  })
  // The receipt may have arrived before, with its answer lost.
  if (!isOk(reply) && (await askState({ orderId })) !== 'paid') return reasonOf(reply)
  forget(receipt)
  tellPaid({ orderId })
}

/** Sends all receipts that the back end hasn't taken yet, or one order's. Gives the reason when one has to wait. */
export async function deliverReceipts(orderId?: Id) {
  const reasons: (string | undefined)[] = []
  for (const receipt of kept().filter(isOwn))
    if (orderId === undefined || isSameId(orderId, receipt.orderId)) reasons.push(await deliver(receipt))
  return reasons.find(Boolean)
}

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
  outcome: 'unknown',
  info: `${wordsFor(keptOrders.of(orderId))}，如未到账请点击“恢复购买”`,
})

/** Pays an order in the phone's own store. After that the money is gone, even if the receipt gets lost. */
export const buyOrder = (order: Payable, productId: string) =>
  payAlone(order, async (): Promise<Payment> => {
    // The login may end while the store asks.
    const uid = getUserId()
    keptOrders.keep(order, { payment: 'sent', method: 'apple_iap', paidAt: Date.now() })
    const { orderId } = order
    const outcome = await buyInStore(productId, receipt => {
      const bought = { orderId, receipt, uid }
      receipts.set([...kept(), bought])
      if (isOwn(bought)) {
        noteGuestPurchase()
        keptOrders.keep(order, { payment: 'told', paidAt: Date.now() })
        followPayments()
      } else if (!getUserId()) void askToLogIn()
    })
    if (outcome === 'unknown') return waits(order)
    if (outcome === 'done')
      return (await deliverReceipts(orderId)) ? waits(order) : { outcome: 'done', info: '支付成功' }
    keptOrders.keep(order, { payment: undefined })
    return { outcome: 'cancelled', info: '' }
  })
