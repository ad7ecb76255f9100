import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { clearStorage } from '@/kit/storage'
import { keptOrders } from '@/store/keptOrders'
import { useUnseenOrder } from './useUnseenOrder'

test('only what is known to be paid opens: first the order that the address names, then the other one', () => {
  clearStorage()
  setActivePinia(createPinia())
  const order = (orderId: number) => ({ orderId, buys: ['luck' as const] })
  keptOrders.keep(order(2), { state: 'due', paidAt: Date.now() })
  const shown = useUnseenOrder('luck', 2)
  expect(shown.value).toBeUndefined()
  keptOrders.keep(order(1), { state: 'paid' })
  keptOrders.keep(order(2), { state: 'paid' })
  expect(shown.value).toBe(2)
  keptOrders.keep(order(2), { isDone: true })
  expect(shown.value).toBe(1)
})
