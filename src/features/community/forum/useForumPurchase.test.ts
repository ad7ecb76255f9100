/*
 * Checks what a forum costs on each system, then buys forums from a test site through
 * `useForumPurchase`. `buy` fetches the forum and its payment status as a page would and hands
 * both to the purchase, which asks for the status again and compares. Questions, toasts, the top
 * page and `reloads` show how far it got.
 */
import { beforeEach, expect, test } from 'vitest'
import { defineComponent, h } from 'vue'
import { aesDecrypt } from '@/api/cipher'
import { forumIndex, type ForumPayStatus, isNoForumUser } from '@/api/forums'
import { isOk } from '@/api/reply'
import { dialogs, question } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { forumPrice } from './payment'
import { useForumPurchase } from './useForumPurchase'

mount({ render: () => undefined })
useInit().config.token_name = '兰币'

/**
 * Points cost the same everywhere, so 990 is never shown. Tokens take `price_ios` on iOS: 360
 * instead of 365. Money has no price there, and without a price the purchase stops. The type may
 * be a string or a number.
 */
const points = { pay_forum_price_type: '3', price: 200, integral_name: '积分', price_ios: 990 }
const tokens = { pay_forum_price_type: 2, price: 365, price_ios: 360 }
const money = { pay_forum_price_type: 1, price: '99.00' }
test.each<[Parameters<typeof forumPrice>[0], string, string | undefined]>([
  [points, 'android', '200积分'],
  [points, 'ios', '200积分'],
  [tokens, 'android', '365兰币'],
  [tokens, 'ios', '360兰币'],
  [money, 'android', '￥99.00'],
  [money, 'ios', undefined],
])('%o costs on %s: %s', (status, system, text) => {
  expect(forumPrice(status, system)?.text).toBe(text)
})

let reloads = 0
/**
 * `changes` alter only what the member has seen, not what the site answers. The promise settles
 * when the purchase ends, so a test that has to answer a question on the way mustn't await it
 * first.
 */
async function buy(fid: number, changes: Partial<ForumPayStatus> = {}) {
  let purchase: ReturnType<typeof useForumPurchase> | undefined
  mount(
    defineComponent(() => {
      purchase = useForumPurchase(async () => (reloads += 1))
      return () => h('p')
    }),
  )
  useInit().config.token_name = '兰币'
  const [index, payment] = await Promise.all([forumIndex({ fid }), isNoForumUser({ fid })])
  if (!isOk(index) || !isOk(payment)) throw new Error('No such forum')
  await purchase?.(index.data.forum, { ...payment.data, ...changes })
}

beforeEach(async () => {
  await logIn(9)
  dialogs.toast = undefined
  reloads = 0
})

test('points: without an answer nobody says that they are gone, or that they are not', async () => {
  // A 500 leaves open whether the points were taken, and the queries about the order fail too, so
  // the payment stays unsettled.
  await tellSite('fault', { path: 'payapi/index/pay_order', status: 500, times: 1 })
  await tellSite('fault', { path: 'payapi/index/queryOrder', status: 500, times: 2 })
  const buying = buy(16)
  await expect.poll(() => question.value?.content).toBe('是否确定付费 200积分')
  question.value?.answer(true)
  await buying
  // The purchase doesn't wait for this question, which is why it is still open after `buying` has
  // settled.
  expect(question.value?.title).toBe('正在确认支付结果')
  question.value?.answer(true)
  expect(reloads).toBe(1)

  // The unsettled order is kept under `forum 16`, so buying again leads back to the question about
  // it instead of making a second order.
  const again = buy(16)
  await expect.poll(() => question.value?.title).toBe('正在确认支付结果')
  question.value?.answer(true)
  await again
  const orders = await tellSite<unknown[]>('calls', { path: 'vyapi/forumshop/forum_create_order' })
  expect(orders).toHaveLength(1)
})

test('nobody pays another price than the one they see', async () => {
  await buy(16, { price: 20 })
  // The member saw 20 and the site says otherwise: the page reloads once, before any question or
  // order.
  expect([question.value, reloads]).toEqual([undefined, 1])
})

test('an order without a number opens no pay page; a good one is handed over whole', async () => {
  const path = 'vyapi/forumshop/forum_create_order'
  // The answer counts as good but has no `order_id`, so the purchase ends with a toast.
  await tellSite('fault', { path, body: { code: 200, msg: 'ok', data: {} }, times: 1 })
  await buy(17)
  expect(dialogs.toast?.text).toBe('订单获取失败')

  // Some sites count the term from the present second.
  await buy(17, { period_of_validity: '2027-01-01 10:00:05至2028-01-01 10:00:05' })
  // Reached although the term differs from the site's, because `agreedTo` compares price and
  // membership but not the term.
  expect(topPage.value?.route).toBe('packageB/pay/pay')
  // The pay page gets its order as encrypted JSON in the query, so it is decrypted to compare all
  // of its fields.
  const order = JSON.parse(aesDecrypt(topPage.value?.query.tokenKey ?? ''))
  expect(order).toEqual({
    orderId: expect.any(String),
    midKey: order.orderId,
    type: 'forum',
    buys: ['forum 17'],
    storeName: expect.stringMatching(/茶会版块一年订阅$/),
    isType: 3,
    toPage: 10,
    fid: 17,
    totalPrice: 365,
    joins: true,
    purchase: 'forum',
  })
})
