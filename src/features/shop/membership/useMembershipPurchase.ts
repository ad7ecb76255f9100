import { computed } from 'vue'
import { aesEncrypt } from '@/api/cipher'
import { getMembershipInfo } from '@/api/members'
import { previewMembership, createOrder, getMembershipItem, type MembershipPlan } from '@/api/membership'
import { isLost, isOk, isOn, wordsOf } from '@/api/reply'
import { isIos } from '@/kit/device'
import { toast } from '@/kit/dialogs'
import { hasStore } from '@/kit/otherApps'
import { onVisit } from '@/kit/page'
import { launched } from '@/store/launched'
import { expectPayment, openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { useChoiceInAddress } from '@/ui/inAddress'
import { buyOrder, type OrderMaker, orderOnce } from '../payment'

/** The memberships on sale, and buying one. */
export function useMembershipPurchase() {
  const store = useStore()
  expectPayment()
  const all = useQuery(getMembershipItem)

  const plans = computed(() =>
    ifKnown(all.now, [])
      .filter(({ status, apple_iap_id }) => isOn(status) && (!isIos || apple_iap_id))
      .map(plan => (isIos ? { ...plan, selling_price: plan.selling_price_ios ?? plan.selling_price } : plan)),
  )
  const chosen = useChoiceInAddress('plan', plans, ({ id }) => id)

  const own = useQuery(getMembershipInfo, { kept: 'membership', when: () => store.hasLogin, renews: true })
  onVisit(() => void launched.then(store.renewMember))

  const membership = computed(() => (store.hasLogin && ifKnown(own.now)) || store.userInfo.member_info)
  /** Asks whether the member still has what the page shows: they may have paid since, here or on another phone. */
  async function isStillSo() {
    const held = () =>
      [membership.value?.id, membership.value?.expire_time].map(part => Number(part ?? 0)).join()
    const shown = held()
    const reply = await unlessLeft(getMembershipInfo())
    if (!reply) return
    if (isOk(reply)) {
      if (store.hasLogin) own.change(reply.data)
      else store.changeUserInfo({ member_info: reply.data })
    }
    if (isLost(reply)) return void toast(wordsOf(reply))
    const isSame = shown === held()
    if (!isSame) toast('会员信息有更新，请确认后再试')
    return isSame
  }

  const make =
    ({ id, name }: MembershipPlan): OrderMaker =>
    async open => {
      const confirmed = await unlessLeft(previewMembership({ item_id: id }))
      if (!confirmed) return
      if (!isOk(confirmed)) return void toast(wordsOf(confirmed))
      const { item_info, order_key } = confirmed.data
      const reply = await withSpinner(
        open(createOrder)({ item_id: item_info.id, midkey: aesEncrypt(order_key) }),
      )
      if (!isOk(reply)) return void toast(wordsOf(reply))
      return {
        orderId: reply.data.order_id,
        purchase: 'membership',
        storeName: name || '永久会员',
        source: 'orderList',
        id,
        totalPrice: item_info.selling_price,
      }
    }

  async function buy() {
    const plan = chosen.value
    if (!plan) return
    if (isIos && !hasStore) return toast('暂不支持苹果 iap 支付')
    if (!(await isStillSo())) return
    const order = await orderOnce(['membership'], make(plan), { terms: [plan.id, plan.selling_price] })
    if (!order) return
    if (!isIos) return openPay(order)
    const { info } = await withSpinner(buyOrder(order, plan.apple_iap_id ?? ''))
    if (info) toast(info)
  }

  return {
    /** The membership that the member has. */
    membership,
    plans,
    all,
    chosen,
    buy,
  }
}
