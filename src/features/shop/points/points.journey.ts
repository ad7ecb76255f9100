import { expect, test } from 'vitest'
import { frontPage, openApp, says } from '../../../../test/openApp'

test('an exchange that was put off goes to the address as it is by now, and takes the points once', async () => {
  const { app, site } = await openApp('/packageC/points-order/confirm?id=1', { uid: 1 })
  const top = frontPage(app)
  const answer = (name: string) => app.getByRole('dialog').getByRole('button', { name }).tap()
  const exchange = top.getByRole('button', { name: '立即兑换' })
  await exchange.tap()
  await answer('取消')
  await top.getByText('林小鹿').tap()
  await top.getByRole('button', { name: '编辑' }).first().tap()
  await top.getByRole('textbox', { name: '详细地址' }).fill('湖东路19号')
  await top.getByRole('button', { name: '提交' }).tap()
  await top.getByText('湖东路19号').tap()

  await site.post('fault', { path: 'shopapi/auth_api/pay_order_new', status: 500, done: true, times: 1 })
  await exchange.tap()
  await app.getByRole('dialog').getByText('现有 1000 积分，兑换后剩余 800 积分').waitFor()
  await answer('确定')
  await says(app, '兑换成功')
  await top.getByText('已支付').waitFor()
  expect(await top.getByText('湖东路19号').count()).toBe(1)
})

test('an order that costs points alone is paid from its own page', async () => {
  const { app } = await openApp('/packageC/points-order/detail?id=2002', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '立即支付' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await says(app, '兑换成功')
  await top.getByText('已支付').waitFor()
})
