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
