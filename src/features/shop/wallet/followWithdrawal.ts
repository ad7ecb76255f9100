import { ask } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { withSpinner } from '@/ui/withSpinner'
import { moneyText } from '@/ui/texts/moneyText'

/** The pages where members see whether a withdrawal has gone through. */
const places = {
  bills: ['账单明细', '/packageB/wallet/wallet_bill'],
  withdrawals: ['提现记录', '/packageB/wallet/withdraw_record'],
  cashOuts: ['提现记录', '/packageB/promotion-center/cash-record'],
} as const
type Place = keyof typeof places

interface Withdrawal {
  amount: string
  /** A withdrawal whose answer got lost, with the balance before it. */
  unanswered?: { before: number; place: Place; time: number }
}

/** In ms: how long a withdrawal whose answer got lost may still be on its way. */
const patience = 60_000

/**
 * Keeps a member from taking money out twice: a withdrawal whose answer got lost may have gone through. `left` gives
 * the balance, which tells.
 */
export function followWithdrawal(form: Withdrawal, left: () => Promise<number | undefined>) {
  /** Whether a new withdrawal is safe. If not, the member is told what is known of the last one. */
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
    // The page opens above whatever the member looks at by now.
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
