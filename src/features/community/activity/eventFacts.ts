import type { EventRecord } from '@/api/activities'
import { amountOf, isPlanInTokens } from '@/api/money'
import type { PricePlan } from '@/api/records'
import { isOn } from '@/api/reply'
import { date, parseTime } from '@/kit/format'
import { sumWithUnit } from '@/ui/texts/moneyText'

/** A missing flag is neither on nor off. */
const isOff = (flag: unknown) => String(flag) === '0'

/** The price of an activity: only the first of its plans counts. */
export const firstPlan = ({ price_project }: Pick<EventRecord, 'price_project'>): PricePlan | undefined =>
  (price_project || undefined)?.item?.[0]

/** "2027-01-04 13:30 - 18:00"; an end on another day comes with its date, in a second line. */
export function timeSpan(from = '', to = '') {
  const [start = '', end = ''] = [from, to].map(time => time.replace(/(\d\d:\d\d):\d\d$/, '$1'))
  if (!start || !end) return start || end
  const [day = ''] = from.split(' ')
  return end.startsWith(`${day} `) ? `${start} - ${end.slice(day.length + 1)}` : `${start} -\n${end}`
}

/** "2024年5月1日" */
export const dayText = (time?: string) => date('Y年n月j日', parseTime(time))

export const tagsOf = ({ type, price_type }: EventRecord) =>
  [
    isOn(type) && '线下',
    isOn(price_type) && '付费',
    isOff(type) && '线上',
    isOff(price_type) && '免费',
  ].filter(tag => tag !== false)

/** How many may come, and who: two entries, or one that says both. */
export function whoMayCome({
  enroll_condition: [places = '不限制', range = places] = [],
}: Partial<EventRecord>) {
  return { places, range }
}

export function feeText(event: Partial<EventRecord>) {
  if (event.price_type === undefined) return ''
  if (!Number(event.price_type)) return '免费'
  const plan = firstPlan(event)
  if (!plan) return '0'
  const { amount = 0, jifen_num = 0, jifen_name = '积分' } = plan
  return [
    amountOf(amount) > 0 && sumWithUnit(amount, isPlanInTokens(plan)),
    Number(jifen_num) > 0 && `${jifen_num}${jifen_name}`,
  ]
    .filter(Boolean)
    .join(' + ')
}

/** Whether members can enrol now. Nothing when that is unknown, as on cards. */
export function enrolPhase({ is_start_enroll, is_end_enroll }: Partial<EventRecord>) {
  if (is_start_enroll === undefined) return undefined
  if (!Number(is_start_enroll)) return 'before'
  return Number(is_end_enroll) ? 'over' : 'open'
}

/** A limit of 0 means that there is no limit. */
export const isFull = ({ enroll_count, enroll_reality_count }: Partial<EventRecord>) =>
  Number(enroll_count) > 0 && Number(enroll_reality_count) >= Number(enroll_count)

/** The whole address. On some sites the details repeat its beginning. */
export const placeText = ({ address = '', detailed_address = '' }: Partial<EventRecord>) =>
  detailed_address.startsWith(address) ? detailed_address : `${address} ${detailed_address}`.trim()

/** What the button of an activity says, and which page it opens, if any. Nothing when there is no button. */
export function enrolButton(
  event: Partial<EventRecord>,
  isIos: boolean,
): { text: string; opens?: 'apply' | 'apply_certificate' } | undefined {
  const price = firstPlan(event)
  const phase = enrolPhase(event)
  if (!phase) return undefined
  if (phase !== 'open') return { text: phase === 'before' ? '未开始' : '已截止' }
  // On iPhones the app may not take money for what happens outside of it.
  if (isIos && isOn(price?.is_cash) && !isPlanInTokens(price)) return undefined
  if (isOn(event.is_enroll)) return { text: '已报名', opens: 'apply_certificate' }
  if (isOff(event.is_enroll))
    return isFull(event) ? { text: '名额已满' } : { text: '立即报名', opens: 'apply' }
  return isOff(event.is_power) ? { text: '暂无报名权限' } : undefined
}
