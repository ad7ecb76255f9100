import type { BountyOrder } from '@/api/questions'
import type { Thing } from '@/store/keptOrders'
import { openPay } from '@/store/openPay'
import type { OpenWriting } from '../useWriting'

/** What the bounty of a writing is remembered by until it is paid. */
export const bountyOf = ({ name }: Pick<OpenWriting, 'name'>): Thing => `bounty ${name}`

/** The question is out once its bounty is paid: until then the member may come back to it. */
export const payBounty = (
  { orderId, title, money, successTip, threadId }: BountyOrder,
  opened: OpenWriting,
) =>
  openPay({
    orderId,
    purchase: 'question',
    storeName: title,
    fid: opened.writing.forum.fid,
    totalPrice: money,
    successTip,
    questionId: threadId,
    buys: [bountyOf(opened)],
    writing: opened.name,
  })
