import { computed, ref, watch } from 'vue'
import { createPayOrder, threadInfo } from '@/api/com'
import { amountOf } from '@/api/money'
import type { Numeric, PostRecord } from '@/api/records'
import { type Id, infoOf, isLost, isOk, reasonOf, type Reply } from '@/api/reply'
import { getRewardPrice, reward } from '@/api/user'
import { toAddress } from '@/kit/address'
import { ask, hideLoading, showLoading, toast } from '@/kit/dialogs'
import { push, topPage } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { answered } from '@/ui/answered'
import { isEnough, type Kind, type Method, needsPassword } from '../methods'
import { orderOnce, tellNoResult } from '../orderOnce'
import { type Payable, payOrder, tellRefusal } from '../payOrder'
import { useBalances } from '../useBalances'
import { amountProblem, unitOf } from './tipRules'

export const ownAmount = '自定义'
type Step = '打赏金额' | '自定义金额' | '支付方式' | '验证密码'

interface Host {
  isOpen: () => boolean
  open: () => void
  close: () => void
  /** Something is paid, or may be. */
  reload: () => void
}

/** The member is told when there is none. */
function orderIn(reply: Reply<{ order_id?: Id }>): Payable | undefined {
  const orderId = isOk(reply) && reply.data.order_id
  if (orderId) return { orderId, type: 'post' }
  toast(infoOf(reply) || '订单获取失败')
}

export type PostPayment = ReturnType<typeof usePostPayment>

/** The way through a payment for a post: a tip for its author, or what the post itself costs. */
export function usePostPayment(post: () => PostRecord, { isOpen, open, close, reload }: Host) {
  const init = useInit()
  const store = useStore()
  const { balances, lack, readWallet, readScore, methodsOf, kinds } = useBalances()

  const step = ref<Step>('打赏金额')
  const isPurchase = ref(false)
  const kind = ref<Kind>()
  const method = ref<Method>()
  const presets = ref<Numeric[]>([])
  const picked = ref<Numeric>()
  const typed = ref('')
  /** The order that is to be paid, and what it amounts to. */
  const amount = ref<Numeric>(0)
  let order: Payable | undefined

  const loading = ref(false)
  /** Nobody can tell what the member has. */
  const failed = ref(false)
  /** Nothing else begins while an order is made or paid, not even when the sheet has been closed meanwhile. */
  const busy = ref(false)
  async function alone<Result>(task: () => Promise<Result>) {
    if (busy.value) return
    busy.value = true
    return task().finally(() => (busy.value = false))
  }

  /** The sheet of a payment may have been closed before its end. */
  const isBusy = () => busy.value && (toast('正在处理，请稍候'), true)

  const methods = computed(() => (kind.value ? methodsOf(kind.value) : []))

  function settleKind(chosen: Kind) {
    kind.value = chosen
    method.value = methods.value[0]
  }

  /** Money and tokens want a wallet; whoever has none is led to where it is set up. */
  async function hasWallet() {
    if (balances.value.rmb !== undefined) return true
    const reply = await answered(readWallet())
    // Whoever has closed the sheet meanwhile is left alone.
    if (!isOpen()) return false
    if (isOk(reply)) return true
    toast(infoOf(reply))
    const { route = '' } = lack.value ?? {}
    if (route.endsWith('config_code')) {
      close()
      await push(toAddress(route, { status: 'tip', postId: post().id }))
    }
    return false
  }

  /** Orders and balances are those of one member; an expired login leaves them. */
  let payer: Id | undefined
  watch(
    () => store.userInfo.uid,
    uid => {
      if (!payer || !uid || String(uid) === String(payer)) return
      close()
    },
  )

  function begin(purchase: boolean) {
    payer = store.userInfo.uid
    isPurchase.value = purchase
    kind.value = picked.value = undefined
    typed.value = ''
    balances.value = {}
  }

  async function orderTip(sum: Numeric) {
    const tip = { amount: sum, thread_id: post().id }
    order = await orderOnce(`tip ${tip.thread_id} ${sum}`, async () => orderIn(await answered(reward(tip))))
    if (!order) return
    amount.value = sum
    step.value = '支付方式'
  }

  /** Gives the reason of a refusal: another way to pay, or another password, may do. */
  async function pay(password?: string) {
    if (!method.value || !order) return
    const flag = isPurchase.value ? init.config.com_thread_pay_score : init.config.reward_score_type
    const { outcome, info } = await payOrder({ ...order, flag }, method.value, password)
    void tellRefusal(info)
    if (outcome === 'refused') return info
    if (outcome === 'cancelled') return
    reload()
    close()
    if (outcome === 'unknown') await tellNoResult()
  }

  async function payWithPoints(sum: Numeric) {
    const content = `本次支付将消耗${sum}${init.config.com_thread_pay_score_name}`
    if (!(await ask({ title: '积分支付', content }))) return
    showLoading('请稍候')
    await pay().finally(hideLoading)
  }

  return {
    step,
    isPurchase,
    kind,
    kinds,
    method,
    methods,
    presets,
    picked,
    typed,
    amount,
    balances,
    loading,
    failed,
    busy,
    unit: computed(() => unitOf(kind.value ?? 'rmb', init.config)),
    isEnough: computed(
      () =>
        !method.value ||
        isEnough(method.value, kind.value && balances.value[kind.value], { amount: amountOf(amount.value) }),
    ),

    async tip() {
      if (isBusy()) return
      open()
      begin(false)
      step.value = '打赏金额'
      const known = balances.value
      loading.value = true
      const [prices, wallet] = await Promise.all([getRewardPrice(), readWallet(), readScore()])
      if (known !== balances.value) return
      loading.value = false
      failed.value = isLost(wallet)
      presets.value = isOk(prices) ? prices.data.map(({ num }) => num) : []
      const [only, ...others] = kinds.value
      if (only && !others.length) settleKind(only.kind)
    },

    async buy() {
      if (isBusy()) return
      await alone(async () => {
        const page = topPage.value
        const tid = post().id
        // Members pay for what they see, and the price may have changed since.
        const now = await answered(threadInfo({ thread_id: tid }))
        if (!isOk(now)) return toast(reasonOf(now))
        const { pay_type, pay_amount = 0 } = now.data.pay_set ?? {}
        const made = await orderOnce(`post ${tid}`, async () =>
          orderIn(await answered(createPayOrder({ tid }))),
        )
        if (!made) reload()
        if (!made || topPage.value !== page) return
        begin(true)
        loading.value = false
        order = made
        amount.value = pay_amount
        settleKind((['rmb', 'score', 'token'] as const)[Number(pay_type)] ?? 'rmb')
        if (kind.value === 'score') return payWithPoints(pay_amount)
        step.value = '支付方式'
        open()
        void hasWallet()
      })
    },

    async chooseKind(chosen: Kind) {
      if (chosen === 'token' && !(await hasWallet())) return
      if (chosen !== 'rmb' && !(Number(balances.value[chosen]) > 0)) return toast('余额不足')
      settleKind(chosen)
    },

    tippingConfirm: () =>
      alone(async () => {
        if (step.value === '打赏金额') {
          if (!picked.value) return toast('请先选择金额')
          if (kind.value !== 'score' && !(await hasWallet())) return
          if (picked.value === ownAmount) step.value = '自定义金额'
          else await orderTip(picked.value)
        } else if (step.value === '自定义金额') {
          const problem = amountProblem(typed.value, init.config)
          await (problem ? toast(problem) : orderTip(typed.value.trim()))
        } else if (method.value && needsPassword(method.value)) step.value = '验证密码'
        else await pay()
      }),

    payWithPassword: (password: string) => alone(() => pay(password)),

    tipBack() {
      if (step.value === '验证密码') step.value = '支付方式'
      else step.value = step.value === '支付方式' && picked.value === ownAmount ? '自定义金额' : '打赏金额'
    },
  }
}
