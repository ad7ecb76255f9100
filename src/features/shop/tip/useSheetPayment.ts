import { computed, ref, shallowRef, watch } from 'vue'
import type { Numeric, PostRecord } from '@/api/records'
import { type Id, infoOf, isOk, isSameId, type Reply, wordsOf } from '@/api/reply'
import {
  isEnough,
  isRefused,
  type PayUnit,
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
import { unlessLeft } from '@/ui/unlessLeft'
import { isUnsettled, keptOrders, type Payable, type Thing } from '@/store/keptOrders'
import { unitOf } from './tipRules'

/** What a reader has ordered, and what it costs. */
export interface Bill {
  order: Payable
  amount: Numeric
  kind: PayUnit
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

interface Sheet {
  /** What the post costs. Missing for a tip: the reader says first how much. */
  due?: Bill
  close: () => void
  /** Called when the member has bought the post already: loads it anew. */
  reload: () => void
}

export type SheetPayment = ReturnType<typeof useSheetPayment>

/** Pays for a post, or tips its author: one opening of the sheet. */
export function useSheetPayment(post: () => PostRecord, { due, close, reload }: Sheet) {
  const init = useInit()
  const store = useStore()
  const { balances, lack, readWallet, readScore, methodsOf, kinds } = useBalances()

  const bill = shallowRef(due)
  const kind = ref(due?.kind)
  const methods = computed(() => (kind.value ? methodsOf(kind.value) : []))
  const inApp = computed(() => (kind.value ? methodsOf(kind.value, true) : []))
  const chosen = ref<Method>()
  const method = computed({
    get: () => methods.value.find(one => one === chosen.value) ?? methods.value[0],
    set: one => (chosen.value = one),
  })
  const asksPassword = ref(false)

  // The sheet closes for another member, but not when a login expires.
  const payer = store.userInfo.uid
  watch(
    () => store.userInfo.uid,
    uid => uid && !isSameId(uid, payer) && close(),
  )
  // Also when it was an earlier order that they have paid.
  const thing: Thing = `${due ? 'post' : 'tip'} ${post().id}`
  on('paid', ({ orderId = '' }) => bill.value && keptOrders.of(orderId)?.buys.includes(thing) && close())

  /** Whether the member has a wallet, which money and tokens need. If not, the page to set it up opens. */
  async function hasWallet() {
    if (balances.value.rmb !== undefined) return true
    const reply = await unlessLeft(readWallet())
    if (!reply) return false
    if (isOk(reply)) return true
    toast(wordsOf(reply))
    const page = lack.value?.page
    if (page === '/packageB/wallet/config_code') {
      close()
      await push(toAddress(page, { status: 'tip', postId: post().id }))
    }
    return false
  }
  if (due) void hasWallet()

  /** Pays. Gives the reason of a refusal, so that the member can try another password or way to pay. */
  async function pay(password?: string) {
    if (!method.value || !bill.value) return
    const payment = await payOrder(bill.value.order, method.value, password)
    const { state, info, isTold } = payment
    // After a password the sheet shows the reason by itself.
    if (!password || !isRefused(payment)) void tellOutcome(info)
    if (isRefused(payment)) return info
    if (state === 'owned') reload()
    // The sheet tells of a payment without an answer, and so does the post.
    if (isUnsettled(payment) && !isTold) asksPassword.value = false
    else if (state !== 'cancelled') close()
  }

  return {
    close,
    kind,
    kinds,
    method,
    methods,
    inApp,
    balances,
    readWallet,
    readScore,
    hasWallet,
    bill,
    asksPassword,
    pay,
    unit: computed(() => unitOf(kind.value ?? 'rmb', init.config)),
    isEnough: computed(() => {
      const balance = kind.value && balances.value[kind.value]
      return !method.value || isEnough(method.value, balance, bill.value?.amount)
    }),
    async confirm() {
      if (method.value && needsPassword(method.value)) asksPassword.value = true
      else await pay()
    },
  }
}
