/*
 * Walks from the cart through checkout to payment in a running app, while the test site refuses,
 * delays or fails chosen calls. A test posts a `fault` for a path, acts as a buyer would, and lets
 * a held call go with `answer`; posting a path alone ends its fault. What counts is both the
 * screen and the calls that the site has recorded, since a wrong order can look right on the page.
 */
import { expect, test } from 'vitest'
import { doubleTap, frontPage, openApp, says, tap } from '../../../../test/openApp'

test('a chosen coupon outlives a lost answer: nobody pays the full price for want of it', async () => {
  const path = 'ebapi/coupons_api/get_use_coupon_order'
  const { app, site } = await openApp('/packageB/cart/cart', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '去结算' }).tap()
  await top.getByRole('button', { name: '优惠券 选择优惠券' }).tap()
  await app.getByRole('dialog').getByRole('radio').first().tap()
  await top.getByRole('button', { name: /优惠券 订单满/ }).waitFor()

  // The coupon choice is kept across the reload, but the list that gives its price now fails.
  // Without that price the sum due would be the full one, so the page has to offer a retry and no
  // pay button.
  await site.post('fault', { path, status: 500 })
  await app.reload()
  const retry = top.getByRole('button', { name: '优惠券 加载失败，点击重试' })
  await retry.waitFor()
  const pay = top.getByRole('button', { name: '立即支付' })
  expect(await pay.count()).toBe(0)
  await site.post('fault', { path })
  await retry.tap()
  const order = 'ebapi/user_api/get_order'
  // With the order's own answer held back, the sum on the pay page can come from nowhere but the
  // amount handed over by checkout.
  await site.post('fault', { path: order, delay: 60_000 })
  await tap(app, pay)
  // The pay page knows the sum before the back end has told it.
  await top.filter({ hasText: '支付订单' }).getByText('￥1373.00').first().waitFor()
  await site.post('answer', { path: order })
  await top.getByRole('button', { name: '确认支付' }).waitFor()
  const sent = await site.calls('ebapi/auth_api/create_order_new')
  expect(sent.map(({ couponId }) => couponId)).toEqual([expect.any(Number)])
  // Checkout sends 0 when no coupon is chosen, which would pass as a number above.
  expect(sent[0]?.couponId).toBeGreaterThan(0)
})

test('nobody orders more than the cart shows, though the back end hears of it late', async () => {
  const { app, site } = await openApp('/packageB/cart/cart', { uid: 1 })
  const top = frontPage(app)
  await site.post('fault', { path: 'ebapi/auth_api/change_cart_num', refuse: '系统繁忙', times: 1 })
  await top.getByRole('button', { name: '去结算' }).tap()
  await says(app, '系统繁忙')
  await top.getByText('￥1383.00').waitFor()
  const path = 'ebapi/auth_api/remove_cart'
  // The removal stays unanswered while checkout opens, so the total has to fall from 1383.00 to
  // 1304.00 without waiting for it.
  await site.post('fault', { path, delay: 60_000 })
  await doubleTap(app, top.getByRole('button', { name: '删除' }).first())
  await tap(app, top.getByRole('button', { name: '去结算' }))
  await top.filter({ hasText: '确认订单' }).getByText('￥1304.00').waitFor()
  // The button was tapped twice, but a second removal must not go out.
  expect(await site.calls(path)).toHaveLength(1)
})

test('the cart opens with what it showed last, and nothing is ordered before the back end has told it', async () => {
  const { app, site } = await openApp('/packageB/cart/cart', { uid: 1 })
  const top = frontPage(app)
  await top.getByText('￥1383.00').waitFor()
  const path = 'ebapi/auth_api/get_cart_list'
  // Holding the list makes sure that the sum shown after the reload is the one kept from before.
  await site.post('fault', { path, delay: 60_000 })
  await app.reload()
  await top.getByText('￥1383.00').waitFor()
  await top.getByRole('button', { name: '去结算' }).tap()
  await app.getByText('请稍候').waitFor()
  expect(await site.calls('ebapi/auth_api/confirm_order')).toEqual([])
  await site.post('answer', { path })
  await top.getByText('￥1383.00').waitFor()
})

test('an order that was made after a reload is the one to pay', async () => {
  const path = 'ebapi/auth_api/create_order_new'
  const { app, site } = await openApp('/packageB/cart/cart', { uid: 1 })
  await tap(app, '去结算')
  // The order is made although its answer is a failure, and that answer is held until the page has
  // been reloaded.
  await site.post('fault', { path, delay: 60_000, done: true, status: 500, times: 1 })
  await tap(app, '立即支付')
  // Reloading before the call has arrived would leave no earlier order to come back to.
  await expect.poll(() => site.calls(path)).toHaveLength(1)
  await app.reload()
  const pay = frontPage(app).getByRole('button', { name: '立即支付' })
  // The new checkout has to be ready while the first order is still held; the next tap then meets
  // an order that exists.
  await pay.waitFor()
  await site.post('answer', { path })
  await tap(app, pay)
  // Its address may be the one from before the reload.
  await tap(app, '查看订单')
  await frontPage(app).getByRole('button', { name: '立即支付' }).waitFor()
})

test('a refused order gets a new key and keeps what was written; what is sold out isn’t offered again', async () => {
  const path = 'ebapi/auth_api/create_order_new'
  const { app, site } = await openApp('/packageB/cart/cart', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '去结算' }).tap()
  await top.getByRole('textbox').fill('放在门口')
  await site.post('fault', { path, refuse: '订单已失效，请重新下单', times: 1 })
  await tap(app, '立即支付')
  await says(app, '订单已失效')
  await site.post('fault', { path, refuse: '库存不足', times: 1 })
  // From here on the first line of a new draft has no stock. The real answer is fetched and
  // changed, so the rest of the draft stays as the site gives it.
  await app.route('**/ebapi/auth_api/confirm_order', async route => {
    const response = await route.fetch()
    const answer = (await response.json()) as { data: { cartInfo: object[] } }
    Object.assign(answer.data.cartInfo[0] ?? {}, { trueStock: 0 })
    await route.fulfill({ response, json: answer })
  })
  await tap(app, '立即支付')
  await says(app, '库存不足')
  await top.getByRole('button', { name: '暂时无货' }).waitFor()
  const sent = await site.calls(path)
  // Two sends with one key would give a set of size 1.
  expect(new Set(sent.map(({ midkey }) => midkey)).size).toBe(2)
  expect(sent.map(({ mark }) => mark)).toEqual(['放在门口', '放在门口'])
})
