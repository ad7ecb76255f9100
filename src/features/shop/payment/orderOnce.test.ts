import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import type { OrderRecord } from '@/api/shopRecords'
import { clearStorage } from '@/kit/storage'
import { emit } from '@/store/events'
import { keptOrders } from '@/store/keptOrders'
import { orderOnce } from './orderOnce'

test('whoever leaves a page before its order has come, and opens it again, gets the same order', async () => {
  clearStorage()
  setActivePinia(createPinia())
  let orderId = 0
  const make = async () => ({ orderId: ++orderId })
  const orders = await Promise.all([orderOnce(['tokens'], make), orderOnce(['tokens'], make)])
  expect(orders.map(order => order?.orderId)).toEqual([1, 1])
})

test('after a refused order, all who have waited for it get the same new one', async () => {
  clearStorage()
  setActivePinia(createPinia())
  let calls = 0
  const make = async () => (++calls > 1 ? { orderId: calls } : undefined)
  const orders = await Promise.all([1, 2, 3].map(() => orderOnce(['tokens'], make)))
  expect(orders.map(order => order?.orderId)).toEqual([undefined, 2, 2])
})

test('a cancelled order is not offered again, one that may be paid is still known', async () => {
  clearStorage()
  setActivePinia(createPinia())
  let orderId = 0
  const order = () => orderOnce(['school 3'], async () => ({ orderId: ++orderId, purchase: 'school' }))
  const cancel = (id: number) =>
    emit('orderChanged', { shop: 'school', order: { order_id: `${id}` } as OrderRecord, gone: true })
  await order()
  cancel(1)
  expect(await order()).toMatchObject({ orderId: 2 })
  keptOrders.keep({ orderId: 2 }, { payment: 'told' })
  cancel(2)
  expect(keptOrders.of(2)).toMatchObject({ payment: 'told' })
})
