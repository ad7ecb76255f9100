import { endExpiredLogin } from '@/api/loginWatch'
import { sendReceipt } from '@/api/payments'
import { type Id, isOk, isSameId, reasonOf } from '@/api/reply'
import { getUserId } from '@/api/session'
import { type Receipt, receipts } from '@/store/keptOrders'
import { askState } from './readOrder'
import { tellPaid } from './tellPaid'

const kept = () => receipts.get() ?? []
export const noteReceipt = (bought: Receipt) => receipts.set([...kept(), bought])
const forget = (gone: Receipt) => receipts.set(kept().filter(({ receipt }) => receipt !== gone.receipt))

/** Whether a receipt belongs to whoever uses the app now. Another member's has to wait for them. */
export function isOwnReceipt({ uid }: Receipt) {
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
  for (const receipt of kept().filter(isOwnReceipt))
    if (orderId === undefined || isSameId(orderId, receipt.orderId)) reasons.push(await deliver(receipt))
  return reasons.find(Boolean)
}
