import { expect, test } from 'vitest'
import type { EventRecord } from '@/api/activities'
import { useInit } from '@/store/init'
import { mount } from '../../../../test/mount'
import { enrolButton, feeText, timeSpan, whoMayCome } from './eventFacts'

mount({ render: () => undefined })
useInit().config.token_name = '兰币'

const event = (fields: Partial<EventRecord>): EventRecord => ({ id: 1, title: '', ...fields })
const price = (item: object) => event({ price_type: 1, price_project: { item: [item] } })

test('who may come', () => {
  const conditions = [[], ['60人'], ['60人', '所有成员']]
  expect(conditions.map(enroll_condition => whoMayCome(event({ enroll_condition })))).toEqual([
    { places: '不限制', range: '不限制' },
    { places: '60人', range: '60人' },
    { places: '60人', range: '所有成员' },
  ])
})

test.each([
  [event({ price_type: 0 }), '免费'],
  [price({ amount: 20, cash_type: 1, jifen_num: 100, jifen_name: '积分' }), '20元 + 100积分'],
  [price({ amount: 3, cash_type: 2, jifen_num: 0 }), '3兰币'],
  [event({ price_type: 1, price_project: false }), '0'],
])('fee %#', (event, text) => {
  expect(feeText(event)).toBe(text)
})

const open = { is_start_enroll: 1, is_end_enroll: 0, is_enroll: 0 } as const
const cash = price({ amount: 20, cash_type: 1, is_cash: 1 })
test.each([
  ['not yet', { is_start_enroll: 0 }, false, '未开始'],
  ['over', { ...open, is_end_enroll: 1 }, false, '已截止'],
  ['open', open, false, '立即报名'],
  ['as many as may come', { ...open, enroll_count: 6, enroll_reality_count: 6 }, false, '名额已满'],
  ['no limit', { ...open, enroll_count: 0, enroll_reality_count: 6 }, false, '立即报名'],
  ['done', { ...open, is_enroll: 1 }, false, '已报名'],
  ['not for this member', { ...open, is_enroll: undefined, is_power: 0 }, false, '暂无报名权限'],
  ['money on an iPhone', { ...cash, ...open }, true, undefined],
  ['money, but over', { ...cash, is_start_enroll: 1, is_end_enroll: 1 }, true, '已截止'],
  ['a card, which knows nothing of it', {}, false, undefined],
] as [string, Partial<EventRecord>, boolean, string | undefined][])(
  'enrolling: %s',
  (_, fields, isIos, text) => {
    expect(enrolButton(event(fields), isIos)?.text).toBe(text)
  },
)

test('the day is named once', () => {
  expect(timeSpan('2027-01-04 13:30:25', '2027-01-04 18:00:00')).toBe('2027-01-04 13:30 - 18:00')
  expect(timeSpan('2027-01-04 13:30:25', '2027-01-05 18:00:00')).toBe('2027-01-04 13:30 -\n2027-01-05 18:00')
})
