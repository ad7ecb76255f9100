import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

test('income whose way into the wallet got no answer is moved once, whatever the next tap says', async () => {
  const path = 'payapi/index/withdraw_to_wallet'
  const { app, site } = await openApp('/packageB/promotion-center/cash-out', {
    uid: 2,
    prepare: site => site.post('config', { withdraw_to_wallet: '1' }),
  })
  const top = frontPage(app)
  const amount = top.getByLabel('本次提现金额')
  const dialog = app.getByRole('dialog')
  await tap(app, top.getByRole('radio', { name: '转到钱包余额' }))
  await amount.fill('50')

  // Neither the answer nor the question that follows it comes through.
  await site.post('fault', { path, status: 500, done: true, times: 1 })
  await site.post('fault', { path: 'shareapi/Money/index', status: 500, times: 1 })
  await tap(app, '确认并提现')
  await dialog.getByText('请先在账单明细中确认').waitFor()
  await tap(app, '取消')

  await tap(app, '确认并提现')
  await dialog.getByText('由￥128.50变为￥78.50').waitFor()
  await tap(app, '取消')
  expect(await site.calls(path)).toHaveLength(1)
  expect(await amount.inputValue()).toBe('')

  await tap(app, amount)
  await amount.fill('8.5')
  await tap(app, '确认并提现')
  await says(app, '已转入钱包余额')
})
