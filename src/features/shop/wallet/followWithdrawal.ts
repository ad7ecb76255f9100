import { ask } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { withSpinner } from '@/ui/withSpinner'
import { moneyText } from '@/ui/texts/moneyText'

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
  unanswered?: { before: number; place: Place; time: number }
}

/** In ms. For so long a try without an answer may still be on its way. */
const patience = 60_000

/**
 * A withdrawal without an answer may have been made all the same, and another would take the money twice. What is `left`
 * now tells.
 */
export function followWithdrawal(form: Withdrawal, left: () => Promise<number | undefined>) {
  /** False once the money has moved, and as long as it may still move or nobody knows; the member is told. */
  async function mayTry() {
    if (!form.unanswered) return true
    const { before, place, time } = form.unanswered
    const now = await withSpinner(left())
    if (now === before && Date.now() - time > patience) return true
    const [name, address] = places[place]
    let known = ''
    if (now === before) known = `可提现金额仍为${moneyText(now)}。`
    else if (now !== undefined) {
      known = `可提现金额已由${moneyText(before)}变为${moneyText(now)}，提现可能已经成功。`
      Object.assign(form, { unanswered: undefined, amount: '' })
    }
    const content = `${known}请先在${name}中确认，不要重复提交。`
    // The member may have gone on: what they look at now stays below.
    if (await ask({ title: '没有收到提现结果', content, confirmText: `查看${name}` })) await push(address)
    return false
  }

  return {
    mayTry,

    loseAnswer(place: Place, before: number) {
      form.unanswered = { before, place, time: Date.now() }
      return mayTry()
    },
  }
}
