import { computed, onMounted, ref, shallowRef, watchEffect } from 'vue'
import { cancelPay } from '@/api/payapi'
import { infoOf, isLost, isOk, type Reply } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { push, relaunch, topPage } from '@/kit/navigation'
import { hasPayApps } from '@/kit/otherApps'
import { onPullDown, onVisit, useBackCloses, usePage } from '@/kit/page'
import { setItem } from '@/kit/storage'
import { useInit } from '@/store/init'
import { launched } from '@/store/launched'
import { backOrHome, landOn } from '@/store/navigation'
import type { OrderObject } from '@/store/openPay'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import { afterPayment, type Road } from './afterPayment'
import { type Method, methodsForOrder, needsPassword } from './methods'
import { type Payment, payOrder, settle, tellRefusal } from './payOrder'
import { forget } from './unsettled'
import { useBalances } from './useBalances'
import { useBill } from './useBill'

/** For the page that comes next, by `toPage`. */
const tipKeys: Partial<Record<number, string>> = {
  12: 'postSendMessage',
  20: 'boxAmaze',
  21: 'luckPaySuccessTip',
}
/** These orders are of no use to anybody once they are given up. */
const endsWhenLeft = [12, 13, 20, 21]

/** The way of an order through the pay page: one payment at a time, and on to where the order says. */
export function useCheckout(order: OrderObject, askPassword: () => void) {
  const page = usePage()
  const init = useInit()
  const store = useStore()
  const goOn = useGoingOn()
  const { total, inTokens, problem, load, isColumn } = useBill(order)
  const { balances, readWallet } = useBalances()
  const wallet = shallowRef<Reply<{ status?: unknown; error_code?: string }>>()

  /** "unsettled": nobody could say yet whether the last payment went through. "over": nothing is paid here any more. */
  const stage = ref<'open' | 'paying' | 'unsettled' | 'over'>('open')

  const methods = computed(() => {
    const isType = order.type === 'book' ? (inTokens.value ? 3 : 4) : order.isType
    return methodsForOrder(isType, inTokens.value, init.config, hasPayApps)
  })
  const method = ref<Method>()
  watchEffect(() => {
    if (!method.value || !methods.value.includes(method.value)) method.value = methods.value[0]
  })

  let lead: (() => unknown) | undefined
  /** The member has a moment to read how it ended; "back" leads on at once. */
  function leaveBy(road: Road) {
    stage.value = 'over'
    lead = () => {
      lead = undefined
      return follow(road)
    }
    setTimeout(() => goOn(() => lead?.()), 1000)
  }

  async function follow(road: Road) {
    const address = afterPayment(order, road, isColumn())
    if (!address) return backOrHome()
    if (order.toPage !== 12) return landOn(address)
    // The question is out: the editor that lies below has nothing left to edit.
    if (!(await store.returnToCertification('rztj6'))) await relaunch(address)
  }

  function paid(road: Road) {
    const key = tipKeys[order.toPage ?? 0]
    if (key) setItem(key, order.successTip ?? '')
    emit('paid', { writing: order.writing })
    leaveBy(road)
  }

  /** Gives the reason of a refusal. */
  function finish({ outcome, info }: Payment) {
    stage.value = outcome === 'unknown' ? 'unsettled' : 'open'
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

  async function attempt(payment: () => Promise<Payment>) {
    stage.value = 'paying'
    return finish(await payment())
  }

  const pay = async (password?: string) => {
    const chosen = method.value
    if (chosen && stage.value === 'open') return attempt(() => payOrder(order, chosen, password))
  }

  /** Whoever can't pay from the wallet is led to where that is put right. */
  function hasWallet() {
    const reply = wallet.value
    // What isn't known is for the back end to say.
    if (!reply || isLost(reply)) return true
    if (isOk(reply)) {
      if (method.value !== 'yue' || Number(reply.data.status ?? 1)) return true
      void push('/packageB/wallet/wallet')
      return false
    }
    const { data } = reply
    const lacksPassword =
      data && typeof data === 'object' && 'error_code' in data && data.error_code === 'no_password'
    toast(infoOf(reply))
    const address = lacksPassword ? '/packageB/wallet/config_code' : '/packageB/wallet/wallet'
    setTimeout(() => topPage.value === page && push(address), 1000)
    return false
  }

  const confirm = singly(async () => {
    if (!total.value || !method.value) return
    // The login page offers to take a guest's purchases along.
    if (!store.hasLogin) setItem('touristBuy', true)
    if (!needsPassword(method.value)) await pay()
    else if (hasWallet()) askPassword()
  })

  const askAgain = singly(() => attempt(() => settle(order)))

  async function refresh() {
    const isPaid = await load()
    if (!isPaid || stage.value === 'paying' || stage.value === 'over') return !problem.value
    toast('订单已支付')
    paid('app')
  }
  void refresh()
  onPullDown(refresh)
  onVisit(async () => {
    await launched
    // Guests would be sent to the login page.
    if (store.hasLogin) wallet.value = await readWallet()
  })

  const onBack = useBackCloses(leave)
  onMounted(onBack.opened)
  async function leave() {
    if (lead) return lead()
    if (stage.value === 'paying') toast('正在支付，请稍候')
    const asks = stage.value === 'open' && order.source !== 'orderList' && order.toPage !== 1
    const content = '若订单未支付将自动取消，确认放弃支付吗'
    if (stage.value === 'paying' || (asks && !(await ask({ content, confirmText: '确认' }))))
      return onBack.opened()
    if (asks && endsWhenLeft.includes(order.toPage ?? 0)) {
      forget(order)
      void cancelPay({ orderId: order.orderId })
    }
    return follow('left')
  }

  return { total, problem, refresh, methods, method, balances, stage, confirm, pay, askAgain, leave }
}
