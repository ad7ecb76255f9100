import { amountOf } from '@/api/money'
import type { Numeric } from '@/api/records'
import { infoOf, isOk } from '@/api/reply'
import { canCashOut } from '@/api/promotion'
import { toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { singly } from '@/ui/singly'
import { unlessLeft } from '@/ui/unlessLeft'

/** Leads to where income is cashed out, when there is some and no earlier request is under way. */
export const enterCashOut = singly(async (income?: Numeric) => {
  if (!amountOf(income)) return toast('可提现金额为0')
  const reply = await unlessLeft(canCashOut())
  if (!reply) return
  if (isOk(reply)) await push('/packageB/promotion-center/cash-out')
  else toast(infoOf(reply) || '您还有未处理完的提现订单')
})
