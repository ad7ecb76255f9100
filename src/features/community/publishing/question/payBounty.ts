import type { BountyOrder } from '@/api/questions'
import { openPay } from '@/store/openPay'
import type { OpenWriting } from '../useWriting'

/** The question is out once its bounty is paid: until then the member may come back to it. */
export const payBounty = (
  { orderId, title, money, successTip, threadId }: BountyOrder,
  { writing, name }: OpenWriting,
) =>
  openPay({
    orderId,
    midKey: orderId,
    type: 'question',
    storeName: title,
    isType: 3,
    toPage: 12,
    fid: writing.forum.fid,
    totalPrice: money,
    successTip,
    questionId: threadId,
    writing: name,
  })
