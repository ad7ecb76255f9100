import { expect, test } from 'vitest'
import { stateText } from './orderRules'

const waiting = '等待其他人参加拼团'
test.each([
  ['mall', 1, '待发货', 7, 0, '待发货'],
  ['mall', 1, '', 7, 0, waiting],
  ['mall', 1, '', 7, 1, ''],
  ['mall', 1, '', 0, 0, ''],
  ['school', 1, '待发货', 7, 0, waiting],
  ['school', 1, '', 7, 0, ''],
  ['school', 3, '已收货', 7, 0, '快去评价一下吧'],
  ['school', 4, '已完成', 7, 1, '已完成'],
])(
  'an order of the %s in state %i, "%s", says so',
  (shop, _type, _msg, combination_id, is_pink_success, text) => {
    const order = { _status: { _type, _title: '', _msg }, combination_id, is_pink_success }
    expect(stateText(order, shop === 'school')).toBe(text)
  },
)
