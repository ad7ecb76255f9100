import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { watch } from 'vue'
import type { OrderRecord } from '@/api/shopRecords'
import { dialogs, question } from '@/kit/dialogs'
import { wait } from '@/kit/life'
import { clearStorage } from '@/kit/storage'
import { emit } from '@/store/events'
import { keptOrders, type Payable } from '@/store/keptOrders'
import { useStore } from '@/store/root'
import { logIn, tellSite } from '../../../../test/site'
import { findPaid, settle } from './askIfPaid'

import { mayCancel, orderOnce } from './orderOnce'
import { followPayments } from './payAlone'
import { payOrder } from './payOrder'

/** How many calls of a path were about an order. */
async function callsFor(order: string, path: string) {
  const calls = await tellSite<{ fields: { order_id: string } }[]>('calls', { path })
  return calls.filter(({ fields }) => fields.order_id === order).length
}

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
  keptOrders.keep({ orderId: 2 }, { state: 'waits' })
  cancel(2)
  expect(keptOrders.of(2)).toMatchObject({ state: 'waits' })
})

test('an order that was closed elsewhere is offered no more: its shop tells, or the refusal of the right password', async () => {
  clearStorage()
  setActivePinia(createPinia())
  await logIn(1)
  useStore().hasLogin = true
  let orderId = 0
  const order = (purchase: 'school' | 'forum') =>
    orderOnce<Payable>([`${purchase} 3`], async () => ({ orderId: ++orderId, purchase }))
  await order('school')
  const data = { order_id: 1, paid: 0, cartInfo: [{ productInfo: {} }], _status: { _type: -1 } }
  await tellSite('fault', { path: 'columnapi/user_api/get_order', body: { code: 200, msg: 'ok', data } })
  expect(await order('school')).toMatchObject({ orderId: 2 })

  const forum = await order('forum')
  await tellSite('fault', { path: 'payapi/Index/pay_order', refuse: '订单已关闭' })
  const pay = (password: string) => forum && payOrder(forum, 'yue', password)
  await pay('654321')
  expect(await order('forum')).toMatchObject({ orderId: 3 })
  expect(await pay('123456')).toMatchObject({ state: 'due', info: '订单已关闭' })
  expect(await order('forum')).toMatchObject({ orderId: 4 })
})

test('a payment that came to nothing is told, unless the member has chosen to pay anew', async () => {
  clearStorage()
  setActivePinia(createPinia())
  await logIn(1)
  const told: (string | undefined)[] = []
  const stop = watch(
    () => dialogs.toast?.text,
    text => text && told.push(text),
    { flush: 'sync' },
  )
  const paid = { state: 'waits', method: 'alipay', paidAt: Date.now() - 600_000 } as const
  keptOrders.keep({ orderId: 901, storeName: '季度会员' }, paid)
  keptOrders.keep({ orderId: 902, storeName: '月度会员' }, paid)
  followPayments()
  keptOrders.keep({ orderId: 901 }, { state: 'due' })
  await expect.poll(() => told).toEqual(['「月度会员」商家尚未收到付款'])
  stop()
})

test('a payment from the wallet that arrives after all keeps the member from paying for another order', async () => {
  clearStorage()
  setActivePinia(createPinia())
  await logIn(1)
  const order: Payable = { orderId: 903, purchase: 'question', buys: ['question 5'] }
  keptOrders.keep(order, { state: 'waits', method: 'virtual', paidAt: Date.now() - 60_000 })
  expect(await settle(order)).toBe('due')
  const body = { code: 200, msg: 'ok', data: { trade_state: 'SUCCESS' } }
  await tellSite('fault', { path: 'payapi/index/queryOrder', body })
  expect(await findPaid(['question 5'])).toMatchObject({ orderId: 903 })
})

test('before another order is paid, the back end is asked about the one whose app has said "cancelled"', async () => {
  clearStorage()
  setActivePinia(createPinia())
  await logIn(1)
  useStore().hasLogin = true
  const earlier = { orderId: 904, buys: ['tip 1' as const] }
  keptOrders.keep(earlier, { state: 'due', method: 'alipay', paidAt: Date.now() - 60_000 })
  const pay = () => payOrder({ orderId: 905, purchase: 'tip', buys: earlier.buys }, 'yue', '123456')

  // Nobody is kept from paying, but they know what it may mean.
  const path = 'payapi/index/queryOrder'
  await tellSite('fault', { path, status: 500 })
  for (const agrees of [false, true]) {
    const paying = pay()
    await expect.poll(() => question.value?.title).toBe('暂时查不到付款结果')
    question.value?.answer(agrees)
    await paying
  }

  await tellSite('fault', { path, body: { code: 200, msg: 'ok', data: { trade_state: 'SUCCESS' } } })
  expect(await pay()).toMatchObject({ state: 'paid', by: { orderId: 904 } })
  expect(await callsFor('905', 'payapi/index/pay_order')).toBe(1)
  await tellSite('fault', { path })
})

test('whoever cancels an order is warned while money may well arrive for it', async () => {
  clearStorage()
  setActivePinia(createPinia())
  await logIn(1)
  const order = { orderId: 906 }
  const cancel = (minutes: number) => {
    keptOrders.keep(order, { method: 'alipay', paidAt: Date.now() - minutes * 60_000 })
    return mayCancel(order)
  }
  expect(await cancel(5)).toBe(true)
  const asking = cancel(1)
  await expect.poll(() => question.value?.confirmText).toBe('仍要取消')
  question.value?.answer(false)
  expect(await asking).toBe(false)
})

test('an older order is asked about once, however many payments begin and end meanwhile', async () => {
  clearStorage()
  setActivePinia(createPinia())
  await logIn(1)
  keptOrders.keep({ orderId: 907 }, { state: 'due', method: 'alipay', paidAt: Date.now() - 600_000 })
  const asked = () => callsFor('907', 'payapi/index/queryOrder')
  followPayments()
  await expect.poll(asked).toBe(1)
  followPayments()
  await wait(300)
  expect(await asked()).toBe(1)
})

test('whoever reads that an order was closed too early, or is paid, is free to buy the same again after that', async () => {
  clearStorage()
  setActivePinia(createPinia())
  await logIn(1)
  const keep = (orderId: number, isTold: boolean) =>
    keptOrders.keep(
      { orderId, purchase: 'mall', buys: ['mall 3'] },
      { state: 'due', isTold, method: 'alipay', paidAt: Date.now() - 300_000 },
    )
  const record = { order_id: '908', paid: 0, cartInfo: [], _status: { _type: -1 } }
  await tellSite('fault', { path: 'ebapi/user_api/get_order', body: { code: 200, msg: 'ok', data: record } })
  keep(908, true)
  expect(await findPaid(['mall 3'])).toBeUndefined()
  expect(question.value?.title).toBe('订单已关闭')
  question.value?.answer(true)

  keep(909, false)
  emit('orderChanged', { shop: 'mall', order: { order_id: '909', paid: '1' } as unknown as OrderRecord })
  expect(await findPaid(['mall 3'])).toBe('none')
  await tellSite('fault', { path: 'ebapi/user_api/get_order' })
})

test('an order that another member still waits for holds nobody up', async () => {
  clearStorage()
  setActivePinia(createPinia())
  await logIn(1)
  await new Promise<void>(sent => {
    const unanswered = new Promise<undefined>(() => {})
    void orderOnce(['tokens'], () => (sent(), unanswered))
  })
  await logIn(2)
  expect(await orderOnce(['tokens'], async () => ({ orderId: 910 }))).toMatchObject({ orderId: 910 })
})
