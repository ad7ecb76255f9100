import type { EnrolDeduction, EnrolField, EventRecord } from '@/api/activities'
import { amountOf, sumOf } from '@/api/money'
import { isOn } from '@/api/reply'
import { siteNow } from '@/api/siteClock'
import { toast } from '@/kit/dialogs'
import { date } from '@/kit/format'
import { type FormItem, isTicked, optionsOf } from '@/ui/fields/form/formRules'
import { firstPlan } from './eventFacts'

/** Chinese characters are twice as wide as letters. */
const widthOf = (text: string) => [...text].reduce((width, sign) => width + (/[a-z]/i.test(sign) ? 1 : 2), 0)

/** What fits on a badge of a typed text; the member is told when something was left out. */
export function readBadge(typed: string) {
  const letters = typed.replace(/[^a-z\u4e00-\u9fa5]/gi, '')
  let badge = letters
  while (widthOf(badge) > 16) badge = badge.slice(0, -1)
  if (letters !== typed) toast('请输入中文或者英文！')
  else if (badge !== letters) toast('请输入16位以内的中英文！')
  return badge
}

const typed = new Set(['text', 'mobile', 'number', 'floatnumber', 'textarea'])

export function toEnrolItem(item: EnrolField & { field: string }): FormItem {
  const isNeeded = String(item.is_need) === '1'
  const hint = item.input_tips || (typed.has(item.form_type) ? '未填写' : '请选择')
  const { content = '' } = item
  const ticked = optionsOf(item).filter(option => isTicked(content, option))
  return {
    ...item,
    required: isNeeded ? `${item.name}为必填项` : '',
    input_tips: isNeeded ? `${hint}（必填）` : hint,
    clean: item.field === 'rztx' ? readBadge : undefined,
    lastYear: Number(date('Y', siteNow())) + 1,
    start: item.form_type === 'checkbox' ? ticked.join('|') : content,
  }
}

/** Points may take money off the fee. */
export const mayDeduct = ({ score_name, is_allow }: EnrolDeduction = {}) => !!score_name && isOn(is_allow)

/** What is still to be paid in money or tokens. A price in points alone is paid by enrolling. */
export function feeDue(event: EventRecord, deduction?: EnrolDeduction) {
  const plan = isOn(event.price_type) ? firstPlan(event) : undefined
  if (!plan || !isOn(plan.is_cash)) return 0
  const off = mayDeduct(deduction) ? amountOf(deduction?.can_money) : 0
  return Math.max(0, sumOf(plan.amount, -off))
}
