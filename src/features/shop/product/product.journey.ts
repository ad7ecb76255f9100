import { expect, test } from 'vitest'
import { frontPage, logInByPassword, openApp, says, tap } from '../../../../test/openApp'

test('a guest chooses, logs in, finds the choice again and buys it', async () => {
  const { app, site } = await openApp('/pages/mix-mall/index/index')
  await app.route('**/store_api/details*', async route => {
    const reply = await route.fetch()
    await route.fulfill({ response: reply, body: (await reply.text()).replaceAll('深灰', '深,灰') })
  })
  await frontPage(app).getByText('手冲咖啡壶', { exact: true }).click()
  await frontPage(app).getByRole('button', { name: '立即购买' }).last().click()
  const sheet = frontPage(app).getByRole('dialog', { name: '选择规格' })
  const confirm = sheet.getByRole('button', { name: '完成' })

  // One that isn't made can be seen before it is tapped, and can't be bought.
  await sheet.getByRole('radio', { name: '墨绿' }).click()
  await sheet.getByRole('radio', { name: '900毫升，无货' }).click()
  expect(await confirm.isDisabled()).toBe(true)
  await sheet.getByRole('radio', { name: '深,灰' }).click()
  await sheet.getByText('￥109.00').waitFor()
  await sheet.getByLabel('购买数量').fill('3')
  await confirm.click()

  await logInByPassword(app, 12)

  await sheet.getByText('已选：深,灰 900毫升').waitFor()
  await site.post('fault', {
    path: 'ebapi/auth_api/now_buy',
    times: 1,
    body: { code: 400, msg: '商品库存不足' },
  })
  await confirm.click()
  await says(app, '商品库存不足')
  await tap(app, confirm)
  await app.waitForURL(/createOrder\?ids=\d+/)
  const calls = await site.calls('ebapi/auth_api/now_buy')
  expect(calls.at(-1)).toMatchObject({ productId: '1', cartNum: 3, secKillId: 0 })

  await app.goBack()
  await frontPage(app).getByText('深,灰 900毫升 x 3').waitFor()
  expect(await sheet.count()).toBe(0)
  await app.goBack()
  await app.waitForURL(/pages\/mix-mall\/index\/index/)
})
