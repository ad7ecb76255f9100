/*
 * Checks the words for prices: `planText` for a way to pay and a buyer, `listPrice` for goods of
 * the mall or the school. Amounts come as numbers and as strings, as both have to be read.
 */
import { expect, test } from 'vitest'
import type { GoodsRecord, PricePlan } from '@/api/records'
import type { MoneyShop } from '@/api/shops'
import { useInit } from '@/store/init'
import { mount } from '../../../../test/mount'
import { listPrice, planText } from './prices'

mount({ render: () => undefined })
// The rows that are priced in coins expect this name, so it has to be set before they run.
useInit().config.token_name = '兰币'

const cash: PricePlan = { is_cash: 1, is_jifen: 0, amount: '12.5', member_price: '9.90' }
const both: PricePlan = { ...cash, is_jifen: '1', jifen_num: 100, jifen_name: '积分' }

// A deduction comes off the cash part: 12.5 - 2.4 reads ￥10.10. A member without a member price
// pays the ordinary amount.
test.each([
  [cash, {}, '￥12.50'],
  [cash, { isMember: true }, '￥9.90'],
  [{ ...cash, member_price: undefined }, { isMember: true }, '￥12.50'],
  [cash, { deduction: '2.4' }, '￥10.10'],
  [{ ...cash, amount: '20.00', cash_type: '2' }, {}, '20 兰币'],
  [{ ...both, is_cash: 0 }, {}, '100积分'],
  [both, { isMember: true }, '￥9.90+100积分'],
  [{ ...both, cash_type: 2 }, {}, '12.5 兰币+100积分'],
  [{}, {}, ''],
] as const)('the plan %o for %o costs %s', (plan, buyer, text) => {
  expect(planText(plan, buyer)).toBe(text)
})

const member = { price: '39.9', member_price: '29.90' }
// The number 0 gives no text, while the string `0.00` reads ￥0.00. `30.0+200` holds cash and
// points in one string. `is_free` counts when `free_show` is on as well.
test.each<[MoneyShop, Partial<GoodsRecord>, string]>([
  ['mall', { price: '39.9' }, '￥39.90'],
  ['mall', { ...member, is_member_discount: '1' }, '￥29.90'],
  ['mall', { ...member, is_member_goods: 1, member_price: '' }, '￥39.90'],
  ['mall', { ...member, is_free: 1, free_show: 0 }, '￥39.90'],
  ['mall', { ...member, is_free: 1, free_show: 1 }, '免费'],
  ['mall', { price: 0 }, ''],
  ['mall', { price: '0.00' }, '￥0.00'],
  ['mall', {}, ''],
  ['mall', { price: '30.0+200', jifen_name: '积分' }, '￥30.0+200积分'],
  ['mall', { price: 100, jifen_name: '积分' }, '100积分'],
  ['school', { price: '19.90', cash_type: 1 }, '￥19.90'],
  ['school', { price: '12.00', cash_type: 0 }, '12 兰币'],
  ['school', { price: '12.00', cash_type: 2 }, '12 兰币'],
  ['school', { price: '12.00', cash_type: 0, is_free: 1, free_show: '1' }, '免费'],
])('a %s with %o reads "%s"', (kind, item, text) => {
  expect(listPrice({ id: 1, ...item }, kind)).toBe(text)
})
