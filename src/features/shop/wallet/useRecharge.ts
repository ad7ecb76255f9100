import { computed } from 'vue'
import { amountOf } from '@/api/money'
import { getRechargeMeal, type RechargePlan, rechargeToken } from '@/api/payments'
import { isOk, isSameId, wordsOf } from '@/api/reply'
import { isIos } from '@/kit/device'
import { showLoading, toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { hasPayApps, hasStore } from '@/kit/otherApps'
import { isGuestBuyer } from '@/store/guestBuyer'
import { useInit } from '@/store/init'
import { expectPayment, openPay } from '@/store/openPay'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { ifKnown, useQuery } from '@/ui/useQuery'
import { useChoiceInAddress } from '@/ui/inAddress'
import { buyOrder, type OrderMaker, orderOnce } from '../payment'

/** The plans by which members buy tokens: in Apple's store on iOS, elsewhere on the pay page. */
export function useRecharge() {
  const store = useStore()
  const init = useInit()
  expectPayment()
  const answer = useQuery(getRechargeMeal, { kept: 'rechargeOffer', renews: true })
  const offer = computed(() => ifKnown(answer.now))

  /** On iOS only the plans that Apple's store sells. */
  const plans = computed(() => (offer.value?.meal ?? []).filter(plan => !isIos || plan.project_id))
  const chosen = useChoiceInAddress('plan', plans, ({ id }) => id)
  const balance = computed(() => {
    const [money] = offer.value?.money ?? []
    // After a logout the kept answer still has the last member's balance.
    const isOwn = store.hasLogin || isGuestBuyer()
    return isOwn ? amountOf(isIos ? money?.token_ios : money?.token_other) : '—'
  })

  const make =
    ({ id, token_num, money }: RechargePlan): OrderMaker =>
    async open => {
      const reply = await withSpinner(open(rechargeToken)({ id }))
      if (!isOk(reply)) return void toast(wordsOf(reply))
      return {
        orderId: reply.data.order_id,
        storeName: `${token_num}${init.config.token_name ?? ''}`,
        totalPrice: money,
        source: 'orderList',
        purchase: 'tokens',
        id,
      }
    }

  async function recharge() {
    const tapped = chosen.value
    if (!tapped) return
    // The order doesn't tell its price, so the pay page needs the one of this moment.
    const isHere = stayed()
    if (!(await withSpinner(answer.renew()))) return toast(answer.reason)
    if (!isHere()) return
    const plan = plans.value.find(({ id }) => isSameId(id, tapped.id))
    if (!plan) return
    if (isIos && !hasStore) return toast('暂不支持苹果 iap 支付')
    if (!isIos && !hasPayApps) return toast('浏览器中无法充值，请在 App 中打开')
    const order = await orderOnce(['tokens'], make(plan), { terms: [plan.id, plan.money, plan.token_num] })
    if (!order) return
    if (!isIos) return openPay(order, { replace: true })
    const { info } = await showLoading(buyOrder(order, plan.project_id ?? ''), '请稍等...')
    if (info) toast(info)
  }

  return {
    offer,
    problem: computed(() => answer.now === 'failed' && answer.reason),
    load: answer.renew,
    plans,
    chosen,
    balance,
    recharge,
  }
}
