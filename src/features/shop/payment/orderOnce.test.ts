import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { clearStorage } from '@/kit/storage'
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
