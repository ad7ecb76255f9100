import { ref } from 'vue'
import { amountOf } from '@/api/money'
import type { Numeric, PostRecord } from '@/api/records'
import { isLost, isOk } from '@/api/reply'
import { getRewardPrice, reward } from '@/api/posts'
import { type Kind, orderOnce } from '@/features/shop/payment'
import { toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { keptRecord } from '@/store/keptRecord'
import { withSpinner } from '@/ui/withSpinner'
import { amountProblem } from './tipRules'
import { orderIn, type SheetPayment } from './useSheetPayment'

interface TipChoice {
  kind?: Kind
  picked?: number | 'own'
  typed: string
}

export type Tip = ReturnType<typeof useTip>

/** The amount of a tip, in money, tokens or points. */
export function useTip(post: () => PostRecord, payment: SheetPayment) {
  const { config } = useInit()
  const { kind, kinds, balances, settleKind, hasWallet } = payment

  const presets = ref<number[]>([])
  const picked = ref<number | 'own'>()
  const typed = ref('')
  /** Whether the member types an amount of their own. */
  const isTyping = ref(false)
  const loading = ref(false)
  /** Whether the amounts or balances couldn't be loaded. */
  const failed = ref(false)

  /** The amount, until there is an order. It is there again after a login, for example. */
  const kept = () => keptRecord<TipChoice>(`tip ${post().id}`)
  function restore() {
    const chosen = kept().get()
    if (!chosen?.kind || !kinds.value.some(({ kind }) => kind === chosen.kind)) return
    settleKind(chosen.kind)
    picked.value = chosen.picked
    typed.value = chosen.typed
    isTyping.value = chosen.picked === 'own'
  }

  async function order(amount: Numeric) {
    const { id } = post()
    kept().put({ kind: kind.value, picked: picked.value, typed: typed.value })
    const made = await orderOnce(
      [`tip ${id}`],
      async open => orderIn(await withSpinner(open(reward)({ amount, thread_id: id })), 'tip', id),
      { terms: amount },
    )
    if (!made) return
    kept().drop()
    payment.bill.value = { order: { ...made, flag: config.reward_score_type }, amount }
  }

  return {
    presets,
    picked,
    typed,
    isTyping,
    loading,
    failed,

    async begin() {
      payment.begin()
      picked.value = undefined
      typed.value = ''
      isTyping.value = false
      loading.value = true
      const known = balances.value
      const answers = await Promise.all([getRewardPrice(), payment.readWallet(), payment.readScore()])
      if (known !== balances.value) return
      loading.value = false
      failed.value = answers.some(isLost)
      const [prices] = answers
      presets.value = isOk(prices) ? prices.data.map(({ num }) => amountOf(num)) : []
      const [only, ...others] = kinds.value
      if (only && !others.length) settleKind(only.kind)
      restore()
    },

    async chooseKind(chosen: Kind) {
      if (chosen === 'token' && !(await hasWallet())) return
      if (chosen !== 'rmb' && !(Number(balances.value[chosen]) > 0)) return toast('余额不足')
      settleKind(chosen)
    },

    confirm: () =>
      payment.alone(async () => {
        if (isTyping.value) {
          const problem = amountProblem(typed.value, config)
          return problem ? toast(problem) : order(typed.value.trim())
        }
        if (!picked.value) return toast('请先选择金额')
        if (kind.value !== 'score' && !(await hasWallet())) return
        if (picked.value === 'own') isTyping.value = true
        else await order(picked.value)
      }),
  }
}
