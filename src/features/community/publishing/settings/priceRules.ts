import type { InitConfig } from '@/api/initConfig'
import { amountOf } from '@/api/money'
import { isArticle, isFilm, isShortPost } from '@/api/recordRules'
import type { PaySet } from '@/api/records'
import { isOn } from '@/api/reply'
import type { Writing } from '../writing'

type PaySettings = Pick<
  InitConfig,
  'com_thread_pay_score_name' | 'com_thread_pay_type_ios' | 'com_thread_pay_type_other' | 'token_name'
>

/** The ways to pay for a post, with the number that the back end has for each. */
const kindsOf = ({ com_thread_pay_score_name, token_name }: PaySettings) => ({
  rmb: { value: 0, name: '人民币', unit: '元' },
  score: { value: 1, name: com_thread_pay_score_name, unit: com_thread_pay_score_name },
  token: { value: 2, name: token_name, unit: token_name },
})

/** The ways to pay that the site offers to authors, in its order. */
export function payKinds(config: PaySettings, system: 'android' | 'ios') {
  const kinds = kindsOf(config)
  const isIos = system === 'ios'
  const codes = (isIos ? config.com_thread_pay_type_ios : config.com_thread_pay_type_other) ?? ''
  return codes.split(',').flatMap(code => {
    if (code === 'rmb') return isIos ? [] : kinds.rmb
    return code === 'score' || code === 'token' ? kinds[code] : []
  })
}

/** What the post will cost, in words. */
export function priceOf(
  pay: PaySet,
  config: PaySettings,
): { value: string; empty?: boolean; wrong?: boolean } {
  if (![pay.content_pay, pay.picture_pay, pay.file_pay].some(isOn)) return { value: '未设置', empty: true }
  const kind = Object.values(kindsOf(config)).find(({ value }) => Number(pay.pay_type) === value)
  const { pay_amount: amount = 0 } = pay
  return amountOf(amount) && kind ? { value: `${amount} ${kind.unit}` } : { value: '未完成设置', wrong: true }
}

type PriceForm = ReturnType<typeof priceForm>

/** The form for the price. Nothing changes until it is confirmed. */
export function priceForm(writing: Writing, kinds: { value: number }[]) {
  const { pay_set: pay } = writing
  const content = isArticle(writing) && isOn(pay.content_pay)
  const picture = isShortPost(writing) && isOn(pay.picture_pay)
  const file = isOn(pay.file_pay)
  const isPaid = content || picture || file
  const before = kinds.find(({ value }) => Number(pay.pay_type) === value)
  return {
    isPaid,
    // The usual choice is already made when the price is switched on.
    content: content || (isArticle(writing) && !isPaid),
    picture,
    file: file || isFilm(writing) || (isArticle(writing) && !isPaid),
    /** The beginning of the text is free: `rate` percent of it. */
    hasTrial: Number(pay.content_rate) > 0,
    rate: (Number(pay.content_rate) || 1) as number | undefined,
    type: (before ?? kinds.at(0))?.value,
    amount: pay.pay_amount === undefined ? 1 : amountOf(pay.pay_amount) || undefined,
  }
}

const [least, most] = [1, 99999]

/** What keeps the settings from being confirmed. */
export function priceProblem({ isPaid, content, picture, file, type, amount }: PriceForm) {
  if (!isPaid) return undefined
  if (!content && !picture && !file) return '*请选择付费内容'
  if (type === undefined) return '*请选择支付方式'
  if (!amount) return '*请输入支付金额'
  if (amount < least || amount > most) return `*输入金额不能大于 ${most} 或小于 ${least}`
}

export function paySetOf({ isPaid, content, picture, file, ...form }: PriceForm): PaySet {
  const flag = (on: boolean) => (isPaid && on ? 1 : 0)
  return {
    content_pay: flag(content),
    picture_pay: flag(picture),
    file_pay: flag(file),
    content_rate: content && form.hasTrial ? (form.rate ?? 1) : 0,
    pay_type: form.type,
    pay_amount: form.amount ?? 0,
  }
}
