/*
 * Checks the rules and texts of courses as plain functions, without loading any course. Most cases
 * are tables of a partial record, what differs about the reader, and the expected result;
 * `visitor` fills in the rest of the reader.
 */
import { expect, it } from 'vitest'
import type { CourseRecord } from '@/api/shopRecords'
import { useInit } from '@/store/init'
import { mount } from '../../../../test/mount'
import { coursePrices } from './coursePrice'
import { countText, lengthOf, nextStep } from './courseRules'
import { courseKindOf } from './useCourse'

const visitor = { isMember: false, hasMemberships: true }

// The rows also fix the order of the checks: ownership comes first, then membership, then the
// price on iPhones, and `is_free` last.
it.each<[string, Partial<CourseRecord>, object, string]>([
  ['its owner reads', { is_set: '1' }, {}, 'read'],
  ['a paid course is bought', { is_free: 0 }, {}, 'buy'],
  ['a record that says nothing of a price costs something', {}, {}, 'buy'],
  ['a free one is just taken', { is_free: 1 }, {}, 'free'],
  ['one for members asks others to join', { is_member_goods: 1 }, {}, 'join'],
  ['members buy it', { is_member_goods: 1 }, { isMember: true }, 'buy'],
  ['without memberships everybody does', { is_member_goods: 1 }, { hasMemberships: false }, 'buy'],
  ['what costs nothing on an iPhone is open there', { ios_price: '0.00' }, { isIos: true }, 'open'],
  ['and nowhere else', { ios_price: '0.00' }, {}, 'buy'],
])('%s', (_, course, reader, step) => expect(nextStep(course, { ...visitor, ...reader })).toBe(step))

mount({ render: () => undefined })
// The expected "79 兰币" and "98 兰币" take their unit from this shared config, so it is set before
// the rows run.
useInit().config.token_name = '兰币'
const discount = { price: '88.00', member_price: '68.00', is_member_discount: 1 }
/**
 * Goes into the row with the members' price, to show that a plan adds no third price.
 */
const plans = { price_project: { item: [{ is_jifen: 1, jifen_num: 1800, jifen_name: '积分' }] } }

it.each<[string, Partial<CourseRecord>, object, string[]]>([
  ['in yuan', { price: '79.00' }, {}, ['￥79.00']],
  ['in tokens', { price: '79.00', cash_type: 0 }, {}, ['79 兰币']],
  ['on an iPhone', { price: '79.00', ios_price: '98.00' }, { isIos: true }, ['98 兰币']],
  ['nothing on an iPhone', { price: '79.00', ios_price: '0.00' }, { isIos: true }, ['免费']],
  ['less for members', { ...discount, ...plans }, {}, ['￥88.00', '￥68.00']],
  ['the same for all', discount, { hasMemberships: false }, ['￥88.00']],
])('names what the checkout asks for: %s', (_, course, reader, prices) =>
  expect(coursePrices(course, { ...visitor, ...reader }).map(({ text }) => text)).toEqual(prices),
)

it('counts readers without rounding up', () => {
  // 99,999 gives 99 whole thousands and so 9.9, where rounding would give 10.0. A missing count
  // becomes "0".
  expect([undefined, 9999, 10_000, 99_999].map(countText)).toEqual(['0', '9999', '1.0w', '9.9w'])
})

// In the first row the tags and the comma are dropped while "！" counts, which makes 5 and at least
// one minute. 525 / 350 is 1.5 and rounds to 2 minutes; 1550 is cut to 1.5K and takes 4.
it.each([
  ['<p>你好，世界！</p>', '5', 1],
  ['字'.repeat(525), '525', 2],
  ['字'.repeat(1550), '1.5K', 4],
])('tells how long %s is', (html, count, minutes) => expect(lengthOf(html)).toEqual({ count, minutes }))

// Zero and the empty string are both 0 as numbers; the comparison with the text "0" is what tells
// them apart.
it.each([
  ['0', 'column'],
  [0, 'column'],
  ['1', 'item'],
  // Addresses that don't say it: both are looked for.
  ['', undefined],
  [undefined, undefined],
])('a course of type %j is a %s', (type, kind) => expect(courseKindOf(type)).toBe(kind))
