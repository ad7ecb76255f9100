import { expect, test } from 'vitest'
import type { InitConfig } from '@/api/initConfig'
import type { PaySet, SitePower } from '@/api/records'
import { emptyWriting, type Writing } from '../writing'
import { payKinds, paySetOf, priceForm, priceOf, priceProblem } from './priceRules'
import { settingsFor } from './settingRules'

const settings: Partial<InitConfig> = {
  reward_open: 0,
  com_thread_pay_open: 1,
  com_thread_pay_platform: 'xcx,H5',
  com_thread_pay_type_ios: 'rmb,token,score',
  com_thread_pay_type_other: 'rmb,score,card',
  com_thread_pay_score_name: '积分',
  token_name: '兰币',
}
const config = settings as InitConfig
const rights: SitePower = { nameless_send: 1, nameless_comment: 1, set_pay_thread: 1 }

test.each<[string, Partial<Writing>, InitConfig, boolean, string]>([
  ['anywhere', {}, config, true, 'pay_set isNameless takesNamelessComments'],
  ['with closed comments', { closesComments: true }, config, true, 'pay_set isNameless'],
  ['in a forum that takes none', {}, config, false, 'pay_set'],
  ['chosen before such a forum was', { isNameless: true }, config, false, 'pay_set isNameless'],
  ['that are somebody else’s', { isOthers: true, isNameless: true }, config, true, 'takesNamelessComments'],
  ['in a question', { kind: 12 }, config, true, 'isNameless'],
  [
    'where no post can be paid for',
    {},
    { ...config, com_thread_pay_platform: 'xcx' },
    true,
    'isNameless takesNamelessComments',
  ],
])('posts without a name %s', (_, writing, config, takes, expected) => {
  const offered = settingsFor({ ...emptyWriting(1), ...writing }, rights, config, takes)
  const names = Object.entries(offered).flatMap(([name, isOffered]) => (isOffered ? name : []))
  expect(names.join(' ')).toBe(expected)
})

test('authors choose from what the site takes; no money in a phone whose shop forbids it', () => {
  expect(payKinds(config, 'android').map(({ name }) => name)).toEqual(['人民币', '积分'])
  expect(payKinds(config, 'ios').map(({ name }) => name)).toEqual(['兰币', '积分'])
})

test.each<[string, PaySet, { value: string }]>([
  ['no price', { pay_type: 0, pay_amount: 5 }, { value: '未设置' }],
  ['money', { content_pay: 1, pay_type: 0, pay_amount: 10 }, { value: '10 元' }],
  ['tokens', { file_pay: 1, pay_type: '2', pay_amount: '3.5' }, { value: '3.5 兰币' }],
  ['half a price', { file_pay: 1, pay_amount: 0 }, { value: '未完成设置' }],
])('a row tells of %s', (_, pay, row) => expect(priceOf(pay, config)).toMatchObject(row))

const kinds = payKinds(config, 'android')
const formOf = (kind: 1 | 2, pay_set: PaySet = {}) => priceForm({ ...emptyWriting(kind), pay_set }, kinds)

test('a price is taken up again as it was, in what can still be paid with', () => {
  const points: PaySet = {
    content_pay: 1,
    file_pay: 1,
    picture_pay: 0,
    content_rate: 30,
    pay_type: 1,
    pay_amount: 20,
  }
  expect(paySetOf(formOf(1, points))).toEqual(points)
  expect(paySetOf(formOf(1, { ...points, pay_type: 2 })).pay_type).toBe(0)
  const free = { ...formOf(1, points), isPaid: false }
  expect(paySetOf(free)).toMatchObject({ content_pay: 0, file_pay: 0, content_rate: 30 })
})

test.each<[string, ReturnType<typeof formOf>, string | undefined]>([
  ['free, whatever else is missing', { ...formOf(2), amount: undefined, type: undefined }, undefined],
  ['switched on', { ...formOf(1), isPaid: true }, undefined],
  ['for nothing', { ...formOf(2), isPaid: true }, '*请选择付费内容'],
  ['without an amount', formOf(1, { content_pay: 1, pay_amount: 0 }), '*请输入支付金额'],
  ['too high', formOf(1, { content_pay: 1, pay_amount: 1e6 }), '*输入金额不能大于 99999 或小于 1'],
])('a price %s', (_, form, problem) => expect(priceProblem(form)).toBe(problem))
