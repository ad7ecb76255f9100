// @vitest-environment node
import { expect, it, vi } from 'vitest'
import type { OrderedLine } from '@/api/shopRecords'
import { type CallSite, freshSite } from '../callSite'
import { encipher } from '../cipher'
import { knownCourses, knownForums, knownGoods, knownOrders, knownPosts } from '../seed/known'

/**
 * Enciphered as the app would send it; the tests that pay from the wallet as member 1 share it.
 */
const password = encipher('123456')

/**
 * Yuan come as a string with two decimals, tokens as a number. Asked anew each time, so that it
 * shows what the last payment did.
 */
const money = async (call: CallSite) => {
  const { enable_money, token_ios } = (await call('payapi/Index/get_my_wallet')).data
  return [enable_money, token_ios]
}

it('takes what an order costs once, and only in its own currency', async () => {
  // Each test begins with a site of its own, so orders and money from one don't reach the next.
  const call = await freshSite().as(1)
  const { order_id } = (await call('vyapi/com/createPayOrder', { tid: knownPosts.paidText })).data
  const pay = (paytype: string, password: string) =>
    call('payapi/index/pay_order', { order_id, paytype, password })
  // The post has a price in yuan alone, so `priceIn` finds none for tokens and `payOrder` stops
  // before it looks at the password.
  expect(await pay('virtual', password)).toMatchObject({ msg: 'error' })
  expect((await pay('yue', encipher('000000'))).data).toEqual({ info: '支付密码错误', status: false })
  // Neither refusal may touch the wallet.
  expect(await money(call)).toEqual(['100.00', 30])
  const state = async () => (await call('payapi/index/queryOrder', { order_id })).data.trade_state
  expect(await state()).toBe('NOTPAY')

  const paid = await pay('yue', password)
  expect(paid.data).toEqual({ info: '支付成功', status: 1 })
  // `payOrder` returns early for an order that has `paid` set, so a second tap gets the same
  // answer and costs nothing.
  expect(await pay('yue', password)).toEqual(paid)
  // A payment app reports the same order as well. The wallet must still show 100 less 3 yuan.
  await call('demo/paid', { order_id })
  expect(await money(call)).toEqual(['97.00', 30])
  expect(await state()).toBe('SUCCESS')
  expect((await call('payapi/index/cancelPay', { orderId: order_id })).msg).toBe('error')
})

it('gives the same order for the same key, and none for a key that it never gave', async () => {
  const site = freshSite()
  const [call, other] = [await site.as(1), await site.as(9)]
  const fid = knownForums.photoClass
  const { order_key } = (await call('vyapi/forumshop/forum_confirm_order', { fid })).data
  const create = (by: CallSite, key: string) =>
    by('vyapi/forumshop/forum_create_order', { fid, midkey: encipher(key) })
  const { order_id } = (await create(call, order_key)).data
  // `makeOrder` looks for an order of this member with the same key that isn't closed, and returns
  // it.
  expect((await create(call, order_key)).data.order_id).toBe(order_id)
  // The key is real but was given to member 1, and `confirmation` compares the uid stored with it.
  expect((await create(other, order_key)).msg).toBe('error')
  // This is the form of what a key stands for, not a key, so nothing is stored under it.
  expect((await create(call, 'forum 11')).msg).toBe('error')

  // A cancelled order is closed for good: paying it afterwards fails even with the right password.
  await call('payapi/index/cancelPay', { orderId: order_id })
  const late = await call('payapi/index/pay_order', { order_id, paytype: 'yue', password })
  expect(late).toMatchObject({ msg: 'error', data: { info: '订单已关闭' } })
})

it('gives what was bought, and counts what is left to do', async () => {
  const call = await freshSite().as(1)
  const owns = async () =>
    (await call('ebapi/column_api/send_thread_knowledge', { type: 1 })).data.some(
      ({ id }: { id: number }) => id === knownCourses.column,
    )
  expect(await owns()).toBe(false)
  await call('payapi/index/pay_order', { order_id: knownOrders.unpaidColumn, paytype: 'yue', password })
  expect(await owns()).toBe(true)

  // Relies on the order of the fields: to be paid, to be sent, on their way, to be reviewed,
  // refunds.
  const counters = async () => Object.values((await call('ebapi/user_api/get_user_order_num')).data)
  expect(await counters()).toEqual([2, 1, 3, 120, 1])
  // Shipping moves one order from the second counter to the third, and taking it in moves it on to
  // the fourth, so the third ends at 3 again. The cancelled order leaves the first counter and the
  // refund the last.
  await call('demo/ship', { order_id: knownOrders.groupOpen })
  await call('ebapi/user_api/user_take_order', { uni: knownOrders.groupOpen })
  await call('ebapi/auth_api/cancel_order', { order_id: knownOrders.unpaid })
  await call('demo/refund', { order_id: knownOrders.refunding })
  expect(await counters()).toEqual([1, 0, 3, 121, 0])
  // 99 yuan for the course went out, 104 came back for the tea.
  expect(await money(call)).toEqual(['105.00', 30])
})

it('sends a parcel once its group is full, and gives money back, to whoever waits for it', async () => {
  // Set before any call, so that the timers which the calls start can be moved by hand. Only
  // `setTimeout` is replaced: `Date` runs on as usual, so no order reaches its `ends` meanwhile.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const call = await freshSite().as(12)
  // Goes through the whole purchase: cart, confirmation, order, payment. `demo/paid` speaks for a
  // payment app, so no payment password is needed.
  const bought = async (goods: object) => {
    const { cartId } = (await call('ebapi/auth_api/now_buy', { cartNum: 1, ...goods })).data
    const { orderKey } = (await call('ebapi/auth_api/confirm_order', { cartId })).data
    const order = { midkey: encipher(orderKey), addressId: 1 }
    const { result } = (await call('ebapi/auth_api/create_order_new', order)).data
    await call('demo/paid', { order_id: result.orderId })
    return result.orderId
  }
  const state = async (uni: string) => (await call('ebapi/user_api/get_order', { uni })).data._status._title
  // `deliver` doesn't plan a parcel for an order with a `combination_id`; this one has to wait for
  // its group.
  const together = await bought({ productId: 32, combinationId: 1, pinkId: 4 })
  const alone = await bought({ productId: knownGoods.mitts })
  // Asked for before any timer has run. `ship` passes over orders that are no longer `paid`, so
  // the money comes back and no parcel goes out.
  await call('ebapi/auth_api/apply_order_refund', { uni: alone })
  vi.advanceTimersByTime(130_000)
  expect([await state(together), await state(alone)]).toEqual(['待发货', '已退款'])
  // The first stretch left the group's parcel unsent; the second one sends it.
  vi.advanceTimersByTime(130_000)
  expect(await state(together)).toBe('待收货')
  vi.useRealTimers()
})

it('gives the course that a prize was exchanged for, once, and offers none that is owned or free', async () => {
  const call = await freshSite().as(1)
  const { orderId: order_id } = (await call('box/user/create_order', { box_id: 2 })).data
  await call('payapi/index/pay_order', { order_id, paytype: 'yue', password })
  const offered = async () => (await call('box/user/get_column_list', { order_id, key: '' })).data.count
  const take = (column_id: number) => call('box/user/get_award_column', { order_id, column_id })
  // Counted before anything is taken, to compare with the end.
  const before = await offered()
  // One is owned already and the other is free. These refusals mustn't use up the prize, as the
  // next call still takes it.
  for (const id of [knownCourses.boughtSound, knownCourses.freeColumn])
    expect(await take(id)).toMatchObject({ msg: 'error' })
  expect(await take(knownCourses.film)).toMatchObject({ data: '领取成功' })
  // Member 1 doesn't own this column, so it is refused only because the prize is spent.
  expect(await take(knownCourses.column)).toMatchObject({ msg: 'error' })
  // The film has left the offer, since it is now owned.
  expect(await offered()).toBe(before - 1)
  const bought = (await call('columnapi/column_api/get_my_buy', {})).data
  // The newest course comes first.
  expect(bought[0].product.id).toBe(knownCourses.film)
})

it('orders what was confirmed, and gives cart and coupon back when nobody pays', async () => {
  const call = await freshSite().as(1)
  const put = async () =>
    (await call('ebapi/auth_api/set_cart', { productId: knownGoods.mitts, cartNum: 1 })).data.cartId
  const cartId = await put()
  const confirm = async () => (await call('ebapi/auth_api/confirm_order', { cartId })).data.orderKey
  const order = (key: string) =>
    call('ebapi/auth_api/create_order_new', { midkey: encipher(key), addressId: 1, couponId: 1 })

  // This key is for a cart with one pair; the next `put` makes it two, so the key no longer fits
  // and no order is made.
  const outdated = await confirm()
  await put()
  expect(await order(outdated)).toMatchObject({ code: 400, msg: '购物车有变化，请重新确认' })
  // The second round works only if cancelling the first order brought back the cart line under the
  // same id, with both pieces, and the coupon. `closeOrder` does both.
  for (const time of ['first', 'second']) {
    const { orderId: uni } = (await order(await confirm())).data.result
    const { coupon_price, total_num } = (await call('ebapi/user_api/get_order', { uni })).data
    expect([Number(coupon_price) > 0, total_num], time).toEqual([true, 2])
    await call('ebapi/auth_api/cancel_order', { uni })
  }
})

it('tells members with a paid membership an order whose lines and deductions add up', async () => {
  const call = await freshSite().as(1)
  const { cartId } = (
    await call('ebapi/auth_api/now_buy', { productId: knownGoods.memberDiscount, cartNum: 2 })
  ).data
  const { orderKey } = (await call('ebapi/auth_api/confirm_order', { cartId })).data
  // Uses a coupon and points together, so that both deductions appear in the sum below.
  const wanted = { midkey: encipher(orderKey), addressId: 1, couponId: 1, score_num: 100 }
  const goods = (await call('ebapi/auth_api/create_order_new', wanted)).data.result.orderId

  const course = (await call('columnapi/auth_api/now_buy_zg', { productId: knownCourses.memberDiscount }))
    .data.cartId
  const key = (await call('columnapi/auth_api/cacheorder', { cartId: course })).data.orderKey
  // The school's order goes the same way through calls of its own, with another coupon.
  const lessons = (await call('columnapi/auth_api/create_zg_order', { midkey: encipher(key), couponId: 101 }))
    .data.result.orderId

  // The totals are written out, so a mistake that shifts the total and its parts alike is still
  // noticed.
  for (const [path, uni, due] of [
    ['ebapi/user_api/get_order', goods, 445],
    ['columnapi/user_api/get_order', lessons, 63],
  ]) {
    const { cartInfo, pay_postage, coupon_price, deduction_price, pay_price } = (await call(path, { uni }))
      .data
    // `truePrice` is for one piece, so it is multiplied by the number of pieces. Amounts may come
    // as strings, hence `Number`.
    const lines = cartInfo.reduce(
      (sum: number, { truePrice, cart_num }: OrderedLine) => sum + Number(truePrice) * Number(cart_num),
      0,
    )
    expect(Number(pay_price), path).toBe(due)
    // Lines plus postage, less coupon and points, must give exactly what is paid.
    expect(lines + Number(pay_postage) - Number(coupon_price) - Number(deduction_price), path).toBe(due)
  }
})
