import type { BountyOrder } from '@/api/questions'
import type { Thing } from '@/store/keptOrders'
import { openPay } from '@/store/openPay'
import { isNew, type OpenWriting } from '../useWriting'

/** The name under which the order for a bounty is kept until it is paid. Each new question has one of its own. */
export const bountyOf = ({ name, id }: Pick<OpenWriting, 'name' | 'id'>): Thing =>
  `question ${isNew(name) ? id : name}`

/** Opens the payment of a bounty. Only then is the question published; until then the asker can come back to it. */
export const payBounty = ({ orderId, title, money, successTip }: BountyOrder, opened: OpenWriting) =>
  openPay({
    orderId,
    purchase: 'question',
    storeName: title,
    fid: opened.writing.forum.fid,
    totalPrice: money,
    successTip,
    buys: [bountyOf(opened)],
    writing: opened.id,
  })
