import { expect, test } from 'vitest'
import type { ProductRecord, Sku } from '@/api/mall'
import type { Flag } from '@/api/reply'
import { mount } from '../../../../test/mount'
import { commissionOf, headPrices } from './productPrices'

mount({ render: () => undefined })

const goods: Partial<ProductRecord> = { price: '89.00', ot_price: '129.00', member_price: '79.00' }
const sku: Sku = { unique: 'a', price: 109, old_price: '149.00', member_price: '99.00', strip_num: '12.5' }
const plans: Partial<ProductRecord> = {
  price_project: {
    item: [{ is_cash: 1, amount: 80, member_price: 70, is_jifen: 1, jifen_num: 9, jifen_name: '分' }],
  },
}

test.each<[Partial<ProductRecord>, Sku | undefined, [memberships: Flag, plans: Flag], string]>([
  [{}, undefined, [1, 0], '￥89.00 原￥129.00'],
  [{}, sku, [1, 0], '￥109.00 原￥149.00'],
  [{ ot_price: '0.00' }, undefined, [1, 1], '￥89.00'],
  [{ is_member_goods: 1, is_member_discount: 1 }, undefined, [1, 0], '￥129.00 会员￥89.00'],
  [{ is_member_goods: 1 }, undefined, [0, 0], '￥89.00 原￥129.00'],
  [{ is_member_discount: '1' }, sku, ['1', 0], '￥109.00 会员￥99.00'],
  [{ is_member_discount: 1, ...plans }, undefined, [1, '1'], '￥80.00+9分 会员￥70.00+9分'],
  [{ is_member_discount: 1 }, undefined, [1, '1'], '￥89.00 会员￥79.00'],
])(
  '%o with %o, memberships and plans %o: %s',
  (more, sku, [membership_is_open, group_payment_is_open], text) => {
    const lines = headPrices({ ...goods, ...more }, sku, { membership_is_open, group_payment_is_open })
    const words = lines.map(line => (line.forMembers ? '会员' : line.isFormer ? '原' : '') + line.text)
    expect(words.join(' ')).toBe(text)
  },
)

test('of a specification whoever sells it earns whole yuan', () => {
  expect(commissionOf({ seller_back: '8.9' })).toBe(8.9)
  expect(commissionOf({ seller_back: 8.9 }, sku)).toBe(12)
  expect(commissionOf({}, { unique: 'a' })).toBe(0)
})
