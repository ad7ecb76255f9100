import { expect, test } from 'vitest'
import { aesEncrypt } from '@/api/cipher'
import { handedOrder, purchaseNamed, purchases } from './openPay'

test.each([
  [{ type: 'book', toPage: 2, isType: 3 }, 'school', 'tokens'],
  [{ type: 'book', isType: '4' }, 'school', 'money'],
  [{ type: 'member', toPage: 9, isType: 4 }, 'membership', 'money'],
  [{ type: 1, toPage: '21', isType: 4 }, 'luck', 'money'],
  [{ toPage: 10, isType: 2 }, 'forum', 'withoutBalance'],
  [{}, undefined, 'any'],
])('whoever has made the order %j, it is known what is bought', (record, purchase, ways) =>
  expect(handedOrder(aesEncrypt(JSON.stringify({ orderId: 7, ...record })))).toEqual({
    orderId: 7,
    purchase,
    ways,
  }),
)

test('no purchase is taken for another one', () => {
  for (const [purchase, kind] of Object.entries(purchases))
    expect([purchaseNamed(kind), purchaseNamed({ purchase, ...purchases.box })]).toEqual([purchase, purchase])
})
