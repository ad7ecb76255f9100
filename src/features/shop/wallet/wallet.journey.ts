import { expect, test } from 'vitest'
import { frontPage, openApp, says } from '../../../../test/openApp'

test('tokens show as soon as the back end has heard of the payment, however late', async () => {
  const { app, site } = await openApp('/packageB/wallet/recharge', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '立即充值' }).tap()
  const number = await top.getByText(/^\d{12,}$/).innerText()
  await app.route('**/demo/paid*', route => route.fulfill({ body: '{}' }))
  await top.getByRole('button', { name: '确认支付' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '完成' }).tap()
  await says(app, '支付成功')
  const balance = top.getByText('兰币余额').locator('b')
  await expect.poll(() => balance.innerText()).toBe('30')
  await site.post('paid', { order_id: number })
  await expect.poll(() => balance.innerText()).toBe('90')
})
