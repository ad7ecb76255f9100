import { expect, it } from 'vitest'
import type { EnrolDeduction, EventRecord } from '@/api/activities'
import { feeDue, readBadge, toEnrolItem } from './enrolment'

const event = (plan: object, price_type: 0 | 1 = 1): EventRecord => ({
  id: 1,
  title: '',
  price_type,
  price_project: { item: [{ is_cash: 1, amount: '9.90', ...plan }] },
})
const deduction: EnrolDeduction = { score_name: '积分', is_allow: 1, can_money: 1 }

it.each([
  ['a fee', event({}), undefined, 9.9],
  ['a fee less a deduction', event({}), deduction, 8.9],
  ['a deduction that nobody may use', event({}), { ...deduction, is_allow: 0 } as const, 9.9],
  ['more off than it costs', event({ amount: '0.50' }), deduction, 0],
  ['points alone', event({ is_cash: 0 }), undefined, 0],
  ['a free activity that still has a plan', event({}, 0), undefined, 0],
  [
    'a plan that is missing',
    { id: 1, title: '', price_type: 1, price_project: false } as const,
    undefined,
    0,
  ],
])('reckons what is due: %s', (_, activity, off, due) => expect(feeDue(activity, off)).toBe(due))

it.each([
  ['山海图书馆志愿者队', '山海图书馆志愿者'],
  ['周小雨Anna', '周小雨Anna'],
  ['小雨2号', '小雨号'],
])('leaves of %s what fits on a badge', (typed, badge) => expect(readBadge(typed)).toBe(badge))

it('begins with ticks for options alone', () => {
  const field = { field: 'meal', name: '用餐', form_type: 'checkbox', setting: '午餐\n晚餐' }
  expect(['0', '晚餐'].map(content => toEnrolItem({ ...field, content }).start)).toEqual(['', '晚餐'])
})
