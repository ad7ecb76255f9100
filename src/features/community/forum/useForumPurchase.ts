import { answered } from '@/api/api'
import { removeRequestCache } from '@/api/cache'
import { aesEncrypt } from '@/api/cipher'
import { payOrderThree } from '@/api/payapi'
import type { ForumRecord } from '@/api/records'
import { type Id, infoOf, isOk } from '@/api/reply'
import { forumConfirmOrder, forumCreateOrder, type ForumPayStatus, isNoForumUser } from '@/api/vyapi'
import { inTime, tellNoResult } from '@/features/shop/payment'
import { systemName } from '@/kit/device'
import { ask, toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useInit } from '@/store/init'
import { openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { priceOf } from './payment'

/** Pays for a forum, or for another term of it. Whoever shows it asks anew (`reload`) what the member has there. */
export function useForumPurchase(reload: () => Promise<unknown>) {
  const store = useStore()
  const init = useInit()
  const page = usePage()

  async function payWithPoints(order_id: Id, flag?: string) {
    if (!(await ask({ content: '是否确定付费' }))) return
    const reply = await inTime(payOrderThree({ order_id, paytype: 'integral', flag }))
    if (reply) toast(infoOf(reply), { duration: 2000 })
    else void tellNoResult()
    if (reply?.msg !== 'fail') await reload()
  }

  return singly(async (forum: ForumRecord, shown: ForumPayStatus) => {
    if (!(await store.checkLogin())) return
    const { id: fid, name, date_subscribed = '' } = forum
    // An earlier payment may have gone through, or the price be another one: members pay for what they see.
    const now = await answered(isNoForumUser({ fid }))
    if (!now) return
    if (JSON.stringify(now.data) !== JSON.stringify(shown)) {
      await reload()
      return toast('付费信息有更新，请确认后再试')
    }
    const price = priceOf(shown, init.config.token_name ?? '', systemName)
    const confirmed = await answered(forumConfirmOrder({ fid }))
    if (!price || !isOk(confirmed)) return confirmed && toast(infoOf(confirmed))

    const midkey = aesEncrypt(confirmed.data.order_key)
    const created = await answered(forumCreateOrder({ midkey, fid, system: systemName }))
    const orderId = isOk(created) && created.data.order_id
    if (!orderId) return created && toast('订单获取失败')
    if (topPage.value !== page) return
    if (price.paidIn === 'points') return payWithPoints(orderId, confirmed.data.pay_type?.flag?.flag)

    removeRequestCache('/vyapi/com/forumIndex', fid)
    return openPay({
      orderId,
      midKey: orderId,
      type: 'forum',
      storeName: systemName === 'ios' ? name : `${name}版块${date_subscribed}订阅`,
      isType: price.paidIn === 'money' ? 4 : 3,
      toPage: 10,
      fid,
      totalPrice: price.amount,
    })
  })
}
