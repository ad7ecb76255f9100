import type { Reading } from './reading'

type Event = NonNullable<Reading['event']>

/** "2027-01-04 13:30 - 18:00"; another day is named, and stands in a line of its own. */
export function timeSpan(from = '', to = '') {
  const [start = '', end = ''] = [from, to].map(time => time.replace(/(\d\d:\d\d):\d\d$/, '$1'))
  if (!start || !end) return start || end
  const [day = ''] = from.split(' ')
  return end.startsWith(`${day} `) ? `${start} - ${end.slice(day.length + 1)}` : `${start} -\n${end}`
}

/** Places and who may come: two entries, or one that says both. */
export function enrolment({ enroll_condition }: Event) {
  const [places = '不限制', range = places] = enroll_condition ?? []
  return { places, range }
}

export function feeText({ price_type, price_project }: Event, tokenName = '') {
  if (price_type === undefined) return ''
  if (!Number(price_type)) return '免费'
  const price = price_project?.item[0]
  if (!price) return '0'
  const { amount, cash_type, jifen_num, jifen_name } = price
  return [
    Number(amount) > 0 && `${amount}${Number(cash_type) === 1 ? '元' : tokenName}`,
    Number(jifen_num) > 0 && `${jifen_num}${jifen_name}`,
  ]
    .filter(Boolean)
    .join(' + ')
}

/** What the button of an activity says; nothing: there is none. Only `open` leads on. */
export function enrolButton(event: Event, isIos: boolean): { text: string; open?: boolean } | undefined {
  const price = event.price_project?.item[0]
  if (event.is_start_enroll === undefined) return undefined
  if (!Number(event.is_start_enroll)) return { text: '未开始' }
  if (Number(event.is_end_enroll)) return { text: '已截止' }
  // Money for what happens outside the app may not be taken in it there.
  if (isIos && Number(price?.is_cash) && Number(price?.cash_type) === 1) return undefined
  return Number(event.is_enroll) ? { text: '已报名' } : { text: '立即报名', open: true }
}
