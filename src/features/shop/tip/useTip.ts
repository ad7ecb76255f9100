import { ref } from 'vue'
import { amountOf } from '@/api/money'
import type { Numeric, PostRecord } from '@/api/records'
import { isLost, isOk, lostReply, okReply } from '@/api/reply'
import { getRewardPrice, reward } from '@/api/posts'
import { type PayUnit, orderOnce } from '@/features/shop/payment'
import { toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { keptRecord } from '@/store/keptRecord'
import { singly } from '@/ui/singly'
import { useQuery } from '@/ui/useQuery'
import { withSpinner } from '@/ui/withSpinner'
import { amountProblem } from './tipRules'
import { orderIn, type SheetPayment } from './useSheetPayment'

interface TipChoice {
  kind?: PayUnit
  picked?: number | 'own'
  typed: string
}

export type Tip = ReturnType<typeof useTip>

/** The amount of a tip, in money, tokens or points. */
export function useTip(
  post: () => PostRecord,
  { close, kind, kinds, balances, bill, hasWallet, readWallet, readScore }: SheetPayment,
) {
  const { config } = useInit()
  const { id } = post()
  const picked = ref<number | 'own'>()
  const typed = ref('')
  /** Whether the member types an amount of their own. */
  const isTyping = ref(false)

  /** The amount, until there is an order. It is there again after a login, for example. */
  const kept = keptRecord<TipChoice>(`tip ${id}`)
  function begin() {
    const [only, ...others] = kinds.value
    if (only && !others.length) kind.value = only.kind
    const chosen = kept.get()
    if (!chosen || !kinds.value.some(({ kind }) => kind === chosen.kind)) return
    kind.value = chosen.kind
    picked.value = chosen.picked
    typed.value = chosen.typed
    isTyping.value = chosen.picked === 'own'
  }

  /** The amounts that the site proposes. The member's balances come with them. */
  const presets = useQuery(async () => {
    const answers = await Promise.all([getRewardPrice(), readWallet(), readScore()])
    if (answers.some(isLost)) return lostReply
    if (!kind.value) begin()
    const [prices] = answers
    return okReply(isOk(prices) ? prices.data.map(({ num }) => amountOf(num)) : [])
  })

  async function order(amount: Numeric) {
    kept.put({ kind: kind.value, picked: picked.value, typed: typed.value })
    const made = await orderOnce(
      [`tip ${id}`],
      async open => orderIn(await withSpinner(open(reward)({ amount, thread_id: id })), 'tip', id),
      { terms: amount, paid: close },
    )
    if (!made || !kind.value) return
    kept.drop()
    bill.value = { order: { ...made, flag: config.reward_score_type }, amount, kind: kind.value }
  }

  return {
    presets,
    picked,
    typed,
    isTyping,

    async chooseKind(chosen: PayUnit) {
      if (chosen === 'token' && !(await hasWallet())) return
      if (chosen !== 'rmb' && !(Number(balances.value[chosen]) > 0)) return toast('余额不足')
      kind.value = chosen
    },

    /** Leads to the field for an amount of their own, or makes the order. */
    confirm: singly(async () => {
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
