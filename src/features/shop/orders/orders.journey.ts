import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

test('from the cart to the refund: a lost answer makes no second order, and every list follows', async () => {
  const { app, site } = await openApp('/packageB/cart/cart', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '去结算' }).tap()
  await top.getByRole('textbox', { name: '备注信息' }).fill('放门口')
  await site.post('fault', { path: 'ebapi/auth_api/create_order_new', status: 500, done: true, times: 1 })
  await top.getByRole('button', { name: '立即支付' }).tap()
  await says(app, '网络繁忙')
  expect(await top.getByRole('textbox', { name: '备注信息' }).inputValue()).toBe('放门口')
  await tap(app, top.getByRole('button', { name: '立即支付' }))

  await top.getByRole('button', { name: '确认支付' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '完成' }).tap()
  await top.getByText('查看订单').tap()
  await top.getByRole('button', { name: '申请退款' }).tap()
  await top.getByRole('textbox', { name: '备注说明' }).fill('买多了')
  await top.getByRole('button', { name: '申请退款' }).tap()
  await says(app, '您的退款申请已提交')
  await top.getByText('退款申请已提交，等待卖家处理').waitFor()
  await app.goBack()
  await top.getByText('退款申请已提交').waitFor()
})

test('an order whose answer got lost can still be paid after a reload', async () => {
  const { app, site } = await openApp('/packageB/cart/cart', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '去结算' }).tap()
  await site.post('fault', { path: 'ebapi/auth_api/create_order_new', status: 500, done: true, times: 1 })
  await top.getByRole('button', { name: '立即支付' }).tap()
  await says(app, '网络繁忙')
  await app.reload()
  await top.getByRole('button', { name: '确认支付' }).waitFor()
})

test('a parcel that has come leaves the list of those on their way, and can be reviewed', async () => {
  const { app } = await openApp('/packageB/order/order?id=3', { uid: 1 })
  const top = frontPage(app)
  const parcels = top.getByRole('article')
  await expect.poll(() => parcels.count()).toBe(3)
  await parcels.first().getByRole('button', { name: '确认收货' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await says(app, '收货成功')
  await expect.poll(() => parcels.count()).toBe(2)
})

test('an order stays open on a phone whose clock is behind, also when the back end hides its own', async () => {
  const { app } = await openApp('/packageB/order/detail?id=1001', { uid: 1, ahead: -48 })
  await app.route('**/site/**', async route => {
    const answer = await route.fetch()
    const { date, ...headers } = answer.headers()
    expect(date).toBeTruthy()
    await route.fulfill({ response: answer, headers })
  })
  const ownServer = app.waitForResponse(
    answer => answer.request().resourceType() === 'fetch' && !answer.url().includes('/site/'),
  )
  await app.reload()
  const left = frontPage(app).getByText(/秒自动关闭/)
  await left.waitFor()
  await ownServer
  await app.waitForTimeout(2000)
  expect(await left.count()).toBe(1)
})
