import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { clearStorage, setItem } from '@/kit/storage'
import { keptOrders } from './keptOrders'
import { useStore } from './root'

const logIn = (uid: number) => {
  setItem('userInfo', { uid, nickname: '' })
  setItem('token', `token${uid}`)
}

test('an order that may be paid already outlives a logout, for its buyer alone', () => {
  clearStorage()
  setActivePinia(createPinia())
  logIn(1)
  keptOrders.keep({ orderId: 7, buys: ['forum 12'] }, { payment: 'told' })
  // Opened once more from the list of orders, which doesn't know what it buys.
  keptOrders.keep({ orderId: 7 })
  keptOrders.keep({ orderId: 8, buys: ['forum 13'] })
  const found = () => keptOrders.all().map(({ order, buys }) => [order.orderId, ...buys])
  expect(found()).toEqual([
    [7, 'forum 12'],
    [8, 'forum 13'],
  ])
  useStore().logout()
  logIn(2)
  expect(found()).toEqual([])
  logIn(1)
  expect(found()).toEqual([[7, 'forum 12']])
})
