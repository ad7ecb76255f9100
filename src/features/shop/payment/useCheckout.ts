import { computed, ref, watchEffect } from 'vue'
import { cancelPay } from '@/api/payments'
import { ask, toast } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { push } from '@/kit/navigation'
import { hasPayApps } from '@/kit/otherApps'
import { onPullDown, onVisit } from '@/kit/page'
import { setItem } from '@/kit/storage'
import { isGuestBuyer, noteGuestPurchase } from '@/store/guestBuyer'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import type { HandedOrder, Purchase } from '@/store/openPay'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import type { Road } from './afterPayment'
import { type Method, methodsForOrder, needsPassword } from './methods'
import { type Payment, payOrder, settle, tellRefusal } from './payOrder'
import { forget } from './unsettled'
import { followPayment } from './untilPaid'
import { useBalances } from './useBalances'
import { useBill } from './useBill'
import { useWayOut } from './useWayOut'

/** Where the page that comes next looks for what to tell. */
const tipKeys: Partial<Record<Purchase, string>> = {
  question: 'postSendMessage',
  box: 'boxAmaze',
  luck: 'luckPaySuccessTip',
}
/** These orders are of no use to anybody once they are given up. */
const endsWhenLeft: (Purchase | undefined)[] = ['question', 'answers', 'box', 'luck']

/** Pays the order of the pay page, one payment at a time. `askPassword` opens the sheet for it. */
export function useCheckout(order: HandedOrder, askPassword: () => void) {
  const goOn = useGoingOn()
  const init = useInit()
  const store = useStore()
  const { total, inTokens, problem, load, boughtCourse } = useBill(order)
  const { balances, lack, readWallet, readTokens } = useBalances()
  const { isOver, leaveBy, leave } = useWayOut(order, { boughtCourse, mayLeave })

  const isBusy = ref(false)
  /** Nobody could say yet whether the last payment went through. */
  const isUnsettled = ref(false)

  const methods = computed(() => {
    const ways = order.purchase === 'school' ? (inTokens.value ? 'tokens' : 'money') : order.ways
    return methodsForOrder(ways, inTokens.value, init.config, hasPayApps)
  })
  const method = ref<Method>()
  watchEffect(() => {
    if (!method.value || !methods.value.includes(method.value)) method.value = methods.value[0]
  })

  function paid(road: Road) {
    const key = order.purchase && tipKeys[order.purchase]
    if (key) setItem(key, order.successTip ?? '')
    noteGuestPurchase()
    emit('paid', { writing: order.writing })
    if (road === 'app' && store.hasLogin) void followPayment(order)
    leaveBy(road)
  }

  /** Gives the reason of a refusal. */
  async function attempt(payment: () => Promise<Payment>) {
    if (isBusy.value || isOver.value) return
    isBusy.value = true
    const { outcome, info } = await payment()
    isBusy.value = false
    isUnsettled.value = outcome === 'unknown'
    if (outcome === 'done') {
      toast(info)
      paid(method.value && needsPassword(method.value) ? 'password' : 'app')
    } else if (outcome === 'cancelled') {
      toast('支付失败')
      leaveBy('failed')
    } else if (outcome === 'refused') {
      void tellRefusal(info)
      return info
    }
  }

  const pay = async (password?: string) => {
    const chosen = method.value
    if (chosen) return attempt(() => payOrder(order, chosen, password))
  }

  /** Whoever can't pay from the wallet is led to where that is put right. */
  function hasWallet() {
    const { info, route } = lack.value ?? {}
    if (!route || (method.value === 'virtual' && route.endsWith('/wallet'))) return true
    toast(info ?? '')
    void goOn(() => push(route), { after: info ? 1000 : 0 })
    return false
  }

  const confirm = singly(async () => {
    if (!total.value || !method.value) return
    // A guest has neither a wallet nor a password for it.
    if (!needsPassword(method.value) || isGuestBuyer()) await pay()
    else if (hasWallet()) askPassword()
  })

  const askAgain = singly(async () => {
    await attempt(() => settle(order))
    if (isUnsettled.value) toast('网络繁忙')
  })

  async function refresh() {
    const isPaid = await load()
    if (isPaid && !isBusy.value && !isOver.value) {
      toast('订单已支付')
      paid('app')
    }
    return !problem.value
  }
  async function renewBalances() {
    await launched
    if (isGuestBuyer()) await readTokens()
    // Other guests would be sent to the login page.
    else if (store.hasLogin) await readWallet()
  }
  void refresh()
  onVisit(renewBalances)
  onPullDown(async () => {
    const [isThere] = await Promise.all([refresh(), renewBalances()])
    return isThere
  })

  async function mayLeave() {
    if (isBusy.value) {
      toast('正在支付，请稍候')
      return false
    }
    // It can be found again, or may be paid already.
    if (order.source === 'orderList' || order.purchase === 'points' || isUnsettled.value) return true
    const content = '若订单未支付将自动取消，确认放弃支付吗'
    if (!(await ask({ content, confirmText: '确认' }))) return false
    if (endsWhenLeft.includes(order.purchase)) {
      forget(order)
      void cancelPay({ orderId: order.orderId })
    }
    return true
  }

  return {
    total,
    problem,
    refresh,
    methods,
    method,
    balances,
    isBusy,
    isUnsettled,
    isOver,
    confirm,
    pay,
    askAgain,
    leave,
  }
}
