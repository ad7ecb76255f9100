// @vitest-environment node
import { expect, it } from 'vitest'
import { encipher } from './cipher'
import { demo } from './index'
import { knownForums, knownPosts } from './seed/known'

/**
 * Counts up so that each call of the helper below gets a site name of its own, and what one test
 * spends can't change the balance that another expects.
 */
let sites = 0

/** A member of a fresh site; the function posts JSON and gives the envelope. */
async function member(uid: number) {
  const site = `cashier-${++sites}`
  // The headers may be left out because the login itself goes through here, before there is a
  // token.
  const send = async (path: string, fields: object = {}, headers: Record<string, string> = {}) => {
    const response = await demo.request(`/site/${site}/${path}`, {
      method: 'POST',
      body: JSON.stringify(fields),
      headers,
    })
    return response.json()
  }
  const headers = { 'Access-Token': (await send('demo/login', { uid })).data.token }
  return (path: string, fields: object = {}) => send(path, fields, headers)
}

type Call = Awaited<ReturnType<typeof member>>

/**
 * Gives both balances as a pair, money as text with two decimals and tokens as a number, so one
 * comparison shows that neither has changed.
 */
const money = async (call: Call) => {
  const { enable_money, token_ios } = (await call('payapi/Index/get_my_wallet')).data
  return [enable_money, token_ios]
}
const password = encipher('123456')

it('takes what an order costs once, and only in its own currency', async () => {
  const call = await member(1)
  const { order_id } = (await call('vyapi/com/createPayOrder', { tid: knownPosts.paidText })).data
  const pay = (paytype: string, password = encipher('123456')) =>
    call('payapi/index/pay_order', { order_id, paytype, password })
  // This order is priced in money, so tokens are refused; neither this nor the wrong password may
  // close the order or cost anything.
  expect(await pay('virtual')).toMatchObject({ msg: 'error', data: { info: '该订单不支持这种支付方式' } })
  expect(await pay('yue', encipher('000000'))).toMatchObject({ data: { info: '支付密码错误' } })
  expect(await money(call)).toEqual(['100.00', 30])
  const state = () => call('payapi/index/queryOrder', { order_id })
  expect((await state()).data.trade_state).toBe('NOTPAY')

  const paid = await pay('yue')
  expect(paid.data).toMatchObject({ status: 1, info: '支付成功' })
  // Paying again repeats the first reply whole. With the further call below, the order is settled
  // three times, yet 100.00 falls by 3.00 just once.
  expect(await pay('yue')).toEqual(paid)
  await call('demo/paid', { order_id })
  expect(await money(call)).toEqual(['97.00', 30])
  expect((await state()).data.trade_state).toBe('SUCCESS')
  expect((await call('payapi/index/cancelPay', { orderId: order_id })).msg).toBe('error')
})

it('gives the same order for the same key, and none for a key that it never gave', async () => {
  const call = await member(1)
  const fid = knownForums.photoClass
  const { order_key } = (await call('vyapi/forumshop/forum_confirm_order', { fid })).data
  // The key comes back enciphered, as the app sends it. The made-up key below is enciphered
  // correctly too, so it fails for being unknown and not for being unreadable.
  const create = (key: string) => call('vyapi/forumshop/forum_create_order', { fid, midkey: encipher(key) })
  const { order_id } = (await create(order_key)).data
  expect((await create(order_key)).data.order_id).toBe(order_id)
  expect((await create('forum 11')).msg).toBe('error')

  await call('payapi/index/cancelPay', { orderId: order_id })
  // The password is right here, so the refusal can only come from the order being closed.
  expect(await call('payapi/index/pay_order', { order_id, paytype: 'yue', password })).toMatchObject({
    data: { info: '订单已关闭' },
  })
})
