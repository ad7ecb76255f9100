/*
 * Checks that payments and undelivered courses stored in an earlier format end up among the kept
 * orders.
 */
import { loginToken, loginUser } from '@/api/session'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { clearStorage } from '@/kit/storage'
import { keptOrders } from '@/store/keptOrders'
import { takeOverOrders } from './earlierOrders'

test('a payment that was on its way during an update is still known', () => {
  clearStorage()
  setActivePinia(createPinia())
  loginUser.set({ uid: 1, nickname: '' })
  loginToken.set('token1')
  const keep = (name: string, writing: object) =>
    localStorage.setItem(`writing.1.${name}`, JSON.stringify({ time: Date.now(), writing, isOwed: true }))
  keep('order.7', { order: { orderId: 7 }, buys: 'courses 1,2', made: 0, terms: 0, payment: 'told' })
  // Without `payment` nothing was on its way, so this order is dropped and doesn't appear below.
  keep('order.8', { order: { orderId: 8 }, buys: 'forum 12', made: 0, terms: 0 })
  keep('courses to deliver', { ids: [9] })

  takeOverOrders()
  // The first call removes the old records, so a second one must neither add nor change anything.
  takeOverOrders()
  expect(keptOrders.all().map(({ order, buys, state }) => [order.orderId, buys, state])).toEqual([
    [7, ['school 1', 'school 2'], 'waits'],
    [9, [], 'coming'],
  ])
})
