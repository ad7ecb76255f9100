import { computed, onBeforeUnmount, ref, shallowRef, watch } from 'vue'
import type { Numeric, PostRecord } from '@/api/records'
import { type Id, infoOf, isOk, isSameId, type Reply, wordsOf } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { on } from '@/store/events'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { isEnough, type Kind, type Method, needsPassword } from '../methods'
import type { Payable } from '@/store/keptOrders'
import { payOrder, tellRefusal } from '../payOrder'
import { useBalances } from '../useBalances'
import { unitOf } from './tipRules'

interface Sheet {
  isOpen: () => boolean
  close: () => void
  /** It was bought elsewhere. */
  reload: () => void
}

/** The member is told when there is none. */
export function orderIn(
  reply: Reply<{ order_id?: Id }>,
  purchase: 'post' | 'tip',
  id: Id,
): Payable | undefined {
  const orderId = isOk(reply) && reply.data.order_id
  if (orderId) return { orderId, purchase, id }
  toast(infoOf(reply) || '订单获取失败')
}

export type SheetPayment = ReturnType<typeof useSheetPayment>

/** Pays an order for a post in a sheet: what it is paid in, by which method, and with which outcome. */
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

  /** Nothing else begins while an order is made or paid, not even when the sheet has been closed meanwhile. */
  const busy = ref(false)
  async function alone<Result>(task: () => Promise<Result>) {
    if (busy.value) return
    busy.value = true
    return task().finally(() => (busy.value = false))
  }

  /** Orders and balances are those of one member; an expired login leaves them. */
  let payer: Id | undefined
  watch(
    () => store.userInfo.uid,
    uid => payer && uid && !isSameId(uid, payer) && close(),
  )

  /** Gives the reason of a refusal: another way to pay, or another password, may do. */
  async function pay(password?: string) {
    if (!method.value || !bill.value) return
    const { order } = bill.value
    const { outcome, info } = await payOrder(order, method.value, password)
    // The sheet says itself what is wrong with a password.
    if (!password || outcome !== 'refused') void tellRefusal(info)
    if (outcome === 'refused') return info
    if (outcome === 'cancelled') return
    asksPassword.value = false
    // The sheet says so, and the post does.
    if (outcome === 'unknown') return
    if (outcome === 'owned') reload()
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

    /** The sheet of an earlier payment may have been closed before its end. */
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

    /** Money and tokens want a wallet; whoever has none is led to where it is set up. */
    async hasWallet() {
      if (balances.value.rmb !== undefined) return true
      const reply = await withSpinner(readWallet())
      // Whoever has closed the sheet meanwhile is left alone.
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
