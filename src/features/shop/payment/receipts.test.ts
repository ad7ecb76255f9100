import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { rechargeToken } from '@/api/payments'
import { isOk } from '@/api/reply'
import { receipts } from '@/store/keptOrders'
import { logIn, tellSite } from '../../../../test/site'
import { deliverReceipts } from './receipts'

test('a receipt goes out for its own member, at every start until the back end has taken it', async () => {
  setActivePinia(createPinia())
  await logIn(1)
  const order = await rechargeToken.opened({ id: 1 })
  const orderId = isOk(order) ? order.data.order_id : ''
  const [others, own, guests] = ([3, 1, false] as const).map(uid => ({ orderId, receipt: `of ${uid}`, uid }))
  receipts.set([others, own, guests])

  await tellSite('fault', { path: 'payapi/index/pay_order', refuse: '系统维护中', times: 2 })
  expect(await deliverReceipts()).toBe('系统维护中')
  expect(receipts.get()).toEqual([others, own, guests])
  expect(await deliverReceipts()).toBeUndefined()
  expect(receipts.get()).toEqual([others])
})
