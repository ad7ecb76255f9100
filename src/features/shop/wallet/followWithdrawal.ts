import { inYuan, moneyText } from '@/api/money'
import { ask } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { withSpinner } from '@/ui/withSpinner'

/** Where members see what has become of money on its way. */
const places = {
  bills: ['账单明细', '/packageB/wallet/wallet_bill'],
  withdrawals: ['提现记录', '/packageB/wallet/withdraw_record'],
  cashOuts: ['提现记录', '/packageB/promotion-center/cash-record'],
} as const
type Place = keyof typeof places

interface Withdrawal {
  amount: string
  /** A try that got no answer, with what there was before it. */
  unanswered?: { before: number; place: Place }
}

const yuan = (amount: number) => moneyText(inYuan(amount))

async function tell(place: Place, known: string) {
  const [name, address] = places[place]
  const content = `${known}请先在${name}中确认，不要重复提交。`
  // The member may have gone on: what they look at now stays below.
  if (await ask({ title: '没有收到提现结果', content, confirmText: `查看${name}` })) await push(address)
}

/**
 * A withdrawal without an answer may have been made all the same, and another would take the money twice. What is `left`
 * now tells.
 */
export function followWithdrawal(form: Withdrawal, left: () => Promise<number | undefined>) {
  /** False once the money has moved, and as long as nobody knows; the member is told. */
  async function mayTry() {
    const { unanswered } = form
    if (!unanswered) return true
    const now = await withSpinner(left())
    if (now === unanswered.before) return true
    const isKnown = now !== undefined
    if (isKnown) Object.assign(form, { unanswered: undefined, amount: '' })
    const change = isKnown && `可提现金额已由${yuan(unanswered.before)}变为${yuan(now)}，提现可能已经成功。`
    await tell(unanswered.place, change || '')
    return false
  }

  return {
    mayTry,

    async loseAnswer(place: Place, before: number) {
      form.unanswered = { before, place }
      if (await mayTry()) await tell(place, `可提现金额仍为${yuan(before)}。`)
    },
  }
}
