import { sendReceipt } from '@/api/payments'
import { type Id, infoOf, isLost, isOk, isSameId, needsLogin } from '@/api/reply'
import { receiptsKey } from '@/api/storageCache'
import { ask, hideLoading, showLoading } from '@/kit/dialogs'
import { buyInStore, restorePurchases } from '@/kit/otherApps'
import { getItem, setItem } from '@/kit/storage'
import { isGuestBuyer, noteGuestPurchase } from '@/store/guestBuyer'
import { getUserId } from '@/store/member'
import { useStore } from '@/store/root'
import { type Payment, tellArrival } from '../payment'

interface Receipt {
  orderId: Id
  receipt: string
  /** Who has bought it; nobody in particular where a guest has. */
  uid?: Id | false
}

const kept = () => getItem<Receipt[]>(receiptsKey) || []
const forget = (gone: Receipt) =>
  setItem(
    receiptsKey,
    kept().filter(({ receipt }) => receipt !== gone.receipt),
  )

/** The back end would refuse what another member has bought, and that member still wants it. */
const waiting = () => kept().filter(({ uid }) => !uid || isSameId(uid, getUserId()))

async function deliver(receipt: Receipt) {
  const reply = await sendReceipt({
    order_id: receipt.orderId,
    paytype: 'apple_iap',
    receipt_data: receipt.receipt,
    type: 'production',
  })
  if (!isLost(reply) && !needsLogin(reply)) forget(receipt)
  if (isOk(reply)) tellArrival()
  return reply
}

/** Sends the receipts that the back end hasn't taken yet. False when one of them has to wait. */
export async function deliverReceipts() {
  for (const receipt of waiting()) await deliver(receipt)
  return !waiting().length
}

/** Brings back what the member, or a guest, has bought in the phone's own store, and tells how it went. */
export async function restoreBought() {
  if (!isGuestBuyer() && !(await useStore().checkLogin())) return
  showLoading('正在恢复中....')
  const isRestored = await restorePurchases()
    .then(deliverReceipts)
    .catch(() => false)
    .finally(hideLoading)
  const content = isRestored ? '恢复成功，所有购买已恢复' : '恢复失败，请稍后再试'
  await ask({ content, confirmText: '好的', showCancel: false })
}

/**
 * Pays an order in the phone's own store. The money is gone then: the receipt stays on the phone until the back end has
 * taken it.
 */
export async function buyOrder(orderId: Id, productId: string): Promise<Payment> {
  const { outcome, receipt } = await buyInStore(productId)
  if (!receipt)
    return outcome === 'unknown'
      ? { outcome, info: '没有收到购买结果。如已扣款，请点击“恢复购买”' }
      : { outcome: 'cancelled', info: '' }
  const bought = { orderId, receipt, uid: getUserId() }
  setItem(receiptsKey, [...kept(), bought])
  noteGuestPurchase()
  const reply = await deliver(bought)
  if (isOk(reply)) return { outcome: 'done', info: infoOf(reply) || '支付成功' }
  return isLost(reply)
    ? { outcome: 'unknown', info: '已付款，正在等待到账。可稍后点击“恢复购买”' }
    : { outcome: 'refused', info: infoOf(reply) || '支付失败' }
}
