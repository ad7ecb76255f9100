import { computed, onBeforeUnmount, ref, shallowRef, watch } from 'vue'
import type { Numeric, PostRecord } from '@/api/records'
import { type Id, infoOf, isOk, isSameId, type Reply, wordsOf } from '@/api/reply'
import {
  isEnough,
  isRefused,
  type Kind,
  type Method,
  needsPassword,
  payOrder,
  tellOutcome,
  useBalances,
} from '@/features/shop/payment'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { on } from '@/store/events'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { isUnsettled, type Payable } from '@/store/keptOrders'
import { unitOf } from './tipRules'

interface Sheet {
  isOpen: () => boolean
  close: () => void
  /** Called when the member has bought it already: loads the post anew. */
  reload: () => void
}

/** The order in an answer. When there is none, the member is told why. */
export function orderIn(
  reply: Reply<{ order_id?: Id }>,
  purchase: 'post' | 'tip',
  id: Id,
): Payable | undefined {
  const orderId = isOk(reply) && reply.data.order_id
  if (orderId) return { orderId, purchase, id, storeName: purchase === 'tip' ? '打赏' : '付费内容' }
  toast(infoOf(reply) || '订单获取失败')
}

export type SheetPayment = ReturnType<typeof useSheetPayment>

/** Pays an order for a post in a sheet. */
export function useSheetPayment(post: () => PostRecord, { isOpen, close, reload }: Sheet) {
  const init = useInit()
  const store = useStore()
  const { balances, lack, readWallet, readScore, methodsOf, kinds } = useBalances()

  const kind = ref<Kind>()
  const method = ref<Method>()
  const methods = computed(() => (kind.value ? methodsOf(kind.value) : []))
  /** What is to be paid, once there is an order for it. */
  const bill = shallowRef<{ order: Payable; amount: Numeric }>()
  const asksPassword = ref(false)

  /** Whether an order is being made or paid. Then nothing else can begin, even after the sheet has closed. */
  const busy = ref(false)
  async function alone<Result>(task: () => Promise<Result>) {
    if (busy.value) return
    busy.value = true
    return task().finally(() => (busy.value = false))
  }

  /** The member whose orders and balances are shown. The sheet closes for another one, but not when a login expires. */
  let payer: Id | undefined
  watch(
    () => store.userInfo.uid,
    uid => payer && uid && !isSameId(uid, payer) && close(),
  )

  /** Pays. Gives the reason of a refusal, so that the member can try another password or way to pay. */
  async function pay(password?: string) {
    if (!method.value || !bill.value) return
    const { order } = bill.value
    const payment = await payOrder(order, method.value, password)
    const { state, info, isTold } = payment
    // After a password the sheet shows the reason by itself.
    if (!password || !isRefused(payment)) void tellOutcome(info)
    if (isRefused(payment)) return info
    if (state === 'cancelled') return
    asksPassword.value = false
    // The sheet tells the member, and so does the post.
    if (isUnsettled(payment) && !isTold) return
    if (state === 'owned') reload()
    close()
  }

  onBeforeUnmount(
    on('paid', ({ orderId }) => isOpen() && isSameId(orderId, bill.value?.order.orderId) && close()),
  )

  return {
    kind,
    kinds,
    method,
    methods,
    balances,
    readWallet,
    readScore,
    bill,
    asksPassword,
    busy,
    alone,
    pay,
    unit: computed(() => unitOf(kind.value ?? 'rmb', init.config)),
    isEnough: computed(() => {
      const balance = kind.value && balances.value[kind.value]
      return !method.value || isEnough(method.value, balance, bill.value?.amount)
    }),

    /** Whether an earlier payment is still running, although its sheet was closed. The member is told. */
    isBusy: () => busy.value && (toast('正在处理，请稍候'), true),

    begin() {
      payer = store.userInfo.uid
      kind.value = bill.value = undefined
      asksPassword.value = false
      balances.value = {}
    },

    settleKind(chosen: Kind) {
      kind.value = chosen
      method.value = methods.value[0]
    },

    /** Whether the member has a wallet, which money and tokens need. If not, the page to set it up opens. */
    async hasWallet() {
      if (balances.value.rmb !== undefined) return true
      const reply = await withSpinner(readWallet())
      // The member has closed the sheet meanwhile.
      if (!isOpen()) return false
      if (isOk(reply)) return true
      toast(wordsOf(reply))
      const page = lack.value?.page
      if (page === '/packageB/wallet/config_code') {
        close()
        await push(toAddress(page, { status: 'tip', postId: post().id }))
      }
      return false
    },

    confirm: () =>
      alone(async () => {
        if (method.value && needsPassword(method.value)) asksPassword.value = true
        else await pay()
      }),

    payWithPassword: (password: string) => alone(() => pay(password)),
  }
}
