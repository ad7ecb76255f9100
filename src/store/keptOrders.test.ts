/*
 * Follows kept orders through logins, logouts and time: the member who is logged in decides which
 * orders are found. Each test empties the storage and starts a new Pinia before it logs somebody
 * in, so that no order or login of an earlier test counts.
 */
import { loginToken, loginUser } from '@/api/session'
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { clearStorage } from '@/kit/storage'
import { keptOrders } from './keptOrders'
import { useStore } from './root'

const logIn = (uid: number) => {
  loginUser.set({ uid, nickname: '' })
  loginToken.set(`token${uid}`)
}

test('an order that may be paid already outlives a logout, for its buyer alone', () => {
  clearStorage()
  setActivePinia(createPinia())
  logIn(1)
  // The state marks this order as one that may be paid already. Order 8 below is kept without one,
  // and is gone after the logout.
  keptOrders.keep({ orderId: 7, buys: ['forum 12'] }, { state: 'waits' })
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
  // The answer comes only now.
  keptOrders.keep({ orderId: 7 }, { state: 'paid' })
  // An answer that comes while member 2 is logged in must not make the order theirs; member 1
  // finds it as paid below.
  expect(found()).toEqual([])
  logIn(1)
  expect(found()).toEqual([[7, 'forum 12']])
  expect(keptOrders.stateOf(7)).toBe('paid')
})

test('a payment of which nobody has heard for a day is warned of no more, unless its app called it paid', () => {
  clearStorage()
  setActivePinia(createPinia())
  logIn(1)
  // 25 hours, just past the day.
  const paidAt = Date.now() - 25 * 3_600_000
  keptOrders.keep({ orderId: 7 }, { state: 'unheard', paidAt })
  keptOrders.keep({ orderId: 8 }, { state: 'unheard', paidAt, isTold: true })
  expect([7, 8].map(keptOrders.stateOf)).toEqual(['due', 'unheard'])
})

test('what earlier versions have kept is understood, so that nobody pays for it again', () => {
  clearStorage()
  setActivePinia(createPinia())
  logIn(1)
  const buys = ['answers of 12', 'bounty 12-3', 'course 5', 'goods 6', 'points goods 7', 'forum 8', 'tokens']
  const writing = { order: { orderId: 7 }, buys, made: 0, terms: 0, payment: 'told', isUnheard: true }
  // Written straight into the storage, since the old shape has other fields: `payment` "told" and
  // `isUnheard` are read as `isTold` and the state "unheard".
  localStorage.setItem('writing.1.orders.7', JSON.stringify({ time: Date.now(), writing, isOwed: true }))
  const named = ['paidAnswer 12', 'question 12-3', 'school 5', 'mall 6', 'points 7', 'forum 8', 'tokens']
  expect(keptOrders.all()).toMatchObject([{ buys: named, state: 'unheard', isTold: true }])
  // Keeping the order once more must leave the new names as they are.
  keptOrders.keep({ orderId: 7 }, { state: 'waits' })
  expect(keptOrders.of(7)?.buys).toEqual(named)
})
