import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

test('income goes into the wallet once, however late or lost the answer is', async () => {
  const path = 'payapi/index/withdraw_to_wallet'
  const { app, site } = await openApp('/packageB/promotion-center/index', {
    uid: 2,
    prepare: site => site.post('config', { withdraw_to_wallet: '1' }),
  })
  const top = frontPage(app)
  async function cashOut(sum: string) {
    await tap(app, '立即提现')
    await tap(app, top.getByRole('radio', { name: '转到钱包余额' }))
    await top.getByLabel('本次提现金额').fill(sum)
    await tap(app, '确认并提现')
  }

  // Neither the answer nor the income that would tell comes through.
  await site.post('fault', { path, status: 500, done: true, delay: 60_000, times: 1 })
  await cashOut('50')
  await expect.poll(() => site.calls(path)).toHaveLength(1)
  await site.post('fault', { path: 'shareapi/money/index', status: 500, times: 1 })
  await site.post('answer', { path })
  await says(app, '没有收到提现结果')
  await tap(app, '确认并提现')
  await app.getByText('上次提交已经成功').waitFor()
  await tap(app, '取消')
  expect(await site.calls(path)).toHaveLength(1)

  // The page was left before the answer came.
  await app.goBack()
  await site.post('fault', { path, delay: 60_000, times: 1 })
  await cashOut('8.5')
  await expect.poll(() => site.calls(path)).toHaveLength(2)
  await app.goBack()
  await cashOut('8.5')
  const question = app.getByText('上次提交还没有结果')
  await question.waitFor()
  await site.post('answer', { path })
  await says(app, '已转入钱包余额')
  await question.waitFor({ state: 'detached' })
  expect(await site.calls(path)).toHaveLength(2)
})

test('whoever tries another way after a lost answer hears first that the money is on its way', async () => {
  const path = 'shareapi/money/docashout'
  const { app, site } = await openApp('/packageB/promotion-center/cash-out', { uid: 2 })
  const top = frontPage(app)
  await top.getByLabel('本次提现金额').fill('50')
  await site.post('fault', { path, status: 500, done: true, delay: 60_000, times: 1 })
  await tap(app, '确认并提现')
  await expect.poll(() => site.calls(path)).toHaveLength(1)
  await site.post('fault', { path: 'shareapi/money/index', status: 500, times: 1 })
  await site.post('answer', { path })
  await says(app, '没有收到提现结果')
  await tap(app, top.getByRole('radio', { name: '提现到支付宝' }))
  await tap(app, '确认并提现')
  await app.getByText('上次提交已经成功').waitFor()
  await tap(app, '取消')
  expect(await site.calls(path)).toHaveLength(1)
})
