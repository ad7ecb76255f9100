import { aesEncrypt } from '@/api/cipher'
import type { ForumRecord } from '@/api/records'
import { isOk, isOn, reasonOf } from '@/api/reply'
import { forumConfirmOrder, forumCreateOrder, type ForumPayStatus, isNoForumUser } from '@/api/forums'
import { isRefused, type OrderMaker, orderOnce, payOrder, tellNoResult } from '@/features/shop/payment'
import { isIos, systemName } from '@/kit/device'
import { ask, toast } from '@/kit/dialogs'
import { on } from '@/store/events'
import { isUnsettled, type Payable } from '@/store/keptOrders'
import { expectPayment, openPay, type NewOrder } from '@/store/openPay'
import { known, noteMark } from '@/store/records'
import { useStore } from '@/store/root'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { type Price, forumPrice } from './payment'

/** The price, what it buys, and whom it makes a member. Other parts of the answer may change with the clock. */
const agreedTo = (status: ForumPayStatus) =>
  JSON.stringify([
    forumPrice(status, systemName),
    Number(status.pay_forum_type),
    isOn(status.is_user),
    isOn(status.is_no_pay),
  ])

// Every list shows the button of a member, also while its own answer is on the way.
on('paid', ({ purchase, fid = '' }) => {
  const forum = purchase === 'forum' && known('forum', fid)
  if (forum) noteMark('forum', forum, 'member', true)
})

/** Pays for a forum, or for another term of it. `reload` asks anew what the member has there. */
export function useForumPurchase(reload: () => Promise<unknown>) {
  const store = useStore()
  expectPayment()

  /** Makes the order. Nothing when that failed: the member has been told why. */
  const order =
    (
      { id: fid, name, date_subscribed = '' }: ForumRecord,
      price: Price,
      joins: boolean,
    ): OrderMaker<NewOrder & Payable> =>
    async open => {
      const confirmed = await unlessLeft(forumConfirmOrder({ fid }))
      if (!confirmed) return
      if (!isOk(confirmed)) return void toast(reasonOf(confirmed))
      const midkey = aesEncrypt(confirmed.data.order_key)
      const created = await withSpinner(open(forumCreateOrder)({ midkey, fid, system: systemName }))
      const orderId = isOk(created) && created.data.order_id
      if (!orderId) return void toast('订单获取失败')
      return {
        orderId,
        purchase: 'forum',
        storeName: isIos ? name : `${name}版块${date_subscribed}订阅`,
        ways: price.paidIn === 'money' ? 'money' : 'tokens',
        fid,
        totalPrice: price.amount,
        flag: price.paidIn === 'points' ? confirmed.data.pay_type?.flag?.flag : undefined,
        joins,
      }
    }

  return singly(async (forum: ForumRecord, shown: ForumPayStatus) => {
    if (!(await store.checkLogin())) return
    const fid = forum.id
    // An earlier payment may have gone through, or the price may have changed: members pay only what they have seen.
    const now = await unlessLeft(isNoForumUser({ fid }))
    if (!now) return
    if (!isOk(now)) return toast(reasonOf(now))
    if (agreedTo(now.data) !== agreedTo(shown)) {
      await reload()
      return toast('付费信息有更新，请确认后再试')
    }
    const price = forumPrice(shown, systemName)
    if (!price) return
    const make = order(forum, price, !isOn(shown.is_user))
    const made = await orderOnce([`forum ${fid}`], make, { terms: price })
    if (!made) return reload()
    if (price.paidIn !== 'points') return openPay(made)
    if (!(await ask({ content: `是否确定付费 ${price.text}` }))) return
    const payment = await withSpinner(payOrder(made, 'integral'))
    if (isUnsettled(payment)) void tellNoResult(made)
    else toast(payment.info, { duration: 2000 })
    if (!isRefused(payment)) await reload()
  })
}
