import { expect, test } from 'vitest'
import { enterPassword, frontPage, openApp, says, tap } from '../../../../test/openApp'

test('tokens show as soon as the back end has heard of the payment, however late', async () => {
  const { app, site } = await openApp('/packageB/wallet/recharge', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '立即充值' }).tap()
  const number = await top.getByText(/^\d{12,}$/).innerText()
  await app.route('**/demo/paid*', route => route.fulfill({ body: '{}' }))
  await top.getByRole('button', { name: '确认支付' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '完成' }).tap()
  await says(app, '正在确认支付结果')
  const balance = top.getByText('兰币余额').locator('b')
  await expect.poll(() => balance.innerText()).toBe('30')
  await site.post('paid', { order_id: number })
  await expect.poll(() => balance.innerText()).toBe('90')
})

test('a withdrawal that is answered late shows in the wallet, to which the member has gone back', async () => {
  const { app, site } = await openApp('/packageB/wallet/wallet', { uid: 2 })
  const top = frontPage(app)
  await tap(app, '提现')
  await tap(app, top.getByText('提现到'))
  await tap(app, '支付宝')
  await top.getByLabel('支付宝', { exact: true }).fill('lin@example.com')
  await top.getByLabel('提现金额', { exact: true }).fill('50')
  const path = 'payapi/index/withdraw'
  await site.post('fault', { path, delay: 60_000, times: 1 })
  await tap(app, '提现')
  await enterPassword(app)
  await expect.poll(() => site.calls(path)).toHaveLength(1)
  await app.goBack()
  await app.goBack()
  await top.getByText('冻结金额:0.00').waitFor()
  await site.post('answer', { path })
  await top.getByText('冻结金额:50.00').waitFor()
})

test('"back" leaves both pages that ask for a new payment password once it is set, also after a reload', async () => {
  const { app } = await openApp('/packageB/wallet/wallet', { uid: 31 })
  const top = frontPage(app)
  await tap(app, '请设置支付密码')
  await top.getByText('请输入密码:').waitFor()
  await app.keyboard.type('135791')
  await top.getByText('再次输入密码:').waitFor()
  await app.reload()
  for (const step of ['请输入密码:', '再次输入密码:']) {
    await top.getByText(step).waitFor()
    await app.keyboard.type('246810')
  }
  await says(app, '支付密码设置成功')
  await app.goBack()
  await top.getByText('冻结金额:0.00').waitFor()
})
