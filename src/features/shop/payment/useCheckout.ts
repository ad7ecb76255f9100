import { computed, reactive, ref, shallowRef } from 'vue'
import { cancelPay } from '@/api/payments'
import { ask, toast } from '@/kit/dialogs'
import { on } from '@/store/events'
import { wait } from '@/kit/life'
import { push, stayed } from '@/kit/navigation'
import { hasPayApps } from '@/kit/otherApps'
import { onPullDown, onVisit } from '@/kit/page'
import { isGuestBuyer, noteGuestPurchase } from '@/store/guestBuyer'
import { useInit } from '@/store/init'
import { keptOrders, mayBePaid, type Payable } from '@/store/keptOrders'
import { launched } from '@/store/launched'
import type { HandedOrder } from '@/store/openPay'
import { handOver } from '@/store/opened'
import { useStore } from '@/store/root'
import { useGoingOn } from '@/ui/useGoingOn'
import { useChoiceInAddress } from '@/ui/inAddress'
import { methodsForOrder, needsPassword } from './methods'
import { settle } from './askIfPaid'

import { wordsFor } from './orderStates'
import { isRefused, whyOwned } from './payAlone'
import { payOrder, tellOutcome } from './payOrder'
import { factsOf, type Road } from './purchaseFacts'
import { useBalances } from './useBalances'
import { useBill } from './useBill'
import { useWayOut } from './useWayOut'

interface PasswordSheet {
  open: () => void
  close: () => void
}

/** Pays the order of the pay page, one payment at a time. */
export function useCheckout(order: HandedOrder, sheet: () => PasswordSheet | null) {
  const goOn = useGoingOn()
  const init = useInit()
  const { tip, whenLeft } = factsOf(order.purchase)
  const store = useStore()
  const bill = useBill(order)
  const { isPriced, inTokens, problem, load } = bill
  const { balances, lack, readWallet, readTokens } = useBalances()
  const { isOver, leaveBy, leave } = useWayOut(order, { ...bill, mayLeave })

  const isBusy = ref(false)

  // For courses the record says whether they cost tokens, not the page that sold them.
  const ways = order.purchase === 'school' ? 'money' : order.ways
  const methodsWith = (apps: boolean) => methodsForOrder(ways, inTokens.value, init.config, apps)
  const methods = computed(() => methodsWith(hasPayApps))
  const inApp = computed(() => methodsWith(true))
  const method = useChoiceInAddress('method', methods, one => one)

  function paid(road: Road, by?: Payable) {
    if (tip) handOver(tip, order.successTip)
    noteGuestPurchase()
    leaveBy(road, by)
  }

  /** Pays, and gives the reason of a refusal. */
  async function pay(password?: string) {
    const chosen = method.value
    if (!chosen || isOver.value || isPaid.value) return
    isBusy.value = true
    const payment = await payOrder(order, chosen, password).finally(() => (isBusy.value = false))
    const { state, info, isTold, by } = payment
    if (state === 'paid' || isTold) {
      toast(info)
      paid(needsPassword(chosen) ? 'password' : 'app', by)
    } else if (state === 'cancelled' || state === 'owned') {
      toast(state === 'owned' ? info : '支付失败')
      leaveBy('failed')
    } else if (isRefused(payment)) {
      // The order may have been paid or given up on another page or phone.
      void refresh()
      return info
    }
  }

  /** Whether the wallet can pay. If not, the page that helps opens. */
  function hasWallet() {
    const { info, page } = lack.value ?? {}
    if (!page || (method.value === 'virtual' && page === '/packageB/wallet/wallet')) return true
    toast(info ?? '')
    const isHere = stayed()
    void wait(info ? 1000 : 0).then(() => void (isHere() && push(page)))
    return false
  }

  async function confirm() {
    if (isBusy.value) return toast('正在支付，请稍候')
    if (!isPriced.value || !method.value) return
    // A guest has neither a wallet nor a password for it.
    if (!needsPassword(method.value) || isGuestBuyer()) {
      const refusal = await pay()
      if (refusal) await tellOutcome(refusal)
    } else if (hasWallet()) sheet()?.open()
  }

  const known = computed(() => keptOrders.stateOf(order.orderId))
  /** An earlier order for the same that has turned out to be paid: the page leads on as if it were this one. */
  const instead = shallowRef<Payable>()
  const isPaid = computed(() => known.value === 'paid' || !!instead.value)
  async function refresh() {
    const loaded = await load()
    // An answer that got lost, or came late, doesn't know what the phone knows.
    const state = isPaid.value ? 'paid' : loaded
    if (isBusy.value || isOver.value) return true
    if (state !== 'due') sheet()?.close()
    if (state === 'paid') {
      if (!instead.value) void settle(order)
      void goOn(() => paid('app', instead.value))
    }
    // Nobody types a password for what they have already, unless it is this order that has just brought it.
    const mayBeOwned = () => known.value === 'due' && !isBusy.value && !isOver.value
    const owned = state === 'due' && !problem.value && mayBeOwned() ? await whyOwned(order) : undefined
    if (owned?.state === 'owned' && mayBeOwned()) {
      sheet()?.close()
      toast(owned.info)
      leaveBy('failed')
    }
    return !problem.value
  }
  async function renewBalances() {
    await launched
    if (isGuestBuyer()) await readTokens()
    // The call would send other guests to the login page.
    else if (store.hasLogin) await readWallet()
  }
  void refresh()
  on('paid', ({ orderId = '' }) => {
    const paid = keptOrders.of(orderId)
    const buys = bill.buys.value ?? []
    if (buys.length && !paid?.isDone && buys.every(thing => paid?.buys.includes(thing)))
      instead.value = paid?.order
    void refresh()
  })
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
    // No question when the order can be found again, or can't be paid. One that may be paid stays as it is.
    const isElsewhere = order.source === 'orderList' || whenLeft === 'kept'
    const isUnpaid = () => known.value === 'due' && !mayBePaid(keptOrders.of(order.orderId))
    if (isElsewhere || !isUnpaid() || problem.value) return true
    const content = '若订单未支付将自动取消，确认放弃支付吗'
    if (!(await ask({ content, confirmText: '确认' }))) return false
    if (whenLeft === 'given up after a question' && isUnpaid()) {
      keptOrders.forget(order.orderId)
      void cancelPay({ orderId: order.orderId })
    }
    return true
  }

  /** What the page says in place of the ways to pay, until it leaves by itself. */
  const ended = computed(() => isPaid.value && wordsFor({ state: 'paid' }))
  return reactive({ ...bill, refresh, methods, inApp, method, balances, ended, isOver, confirm, pay, leave })
}
