import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { openApp, says, tap } from '../../../../test/openApp'

const page = (id: number) => `/packageA/post-page/post-page?id=${id}`
const button = (app: Page, name: string) => app.getByRole('dialog').getByRole('button', { name, exact: true })
const payOrder = 'payapi/index/pay_order'

test('a tip from the wallet: once, whatever is tapped twice, and with a second try at the password', async () => {
  const { app, site } = await openApp(page(1), { uid: 1 })
  await app.getByText('已有 23 人打赏').waitFor()
  await app.getByRole('button', { name: '打赏' }).click()
  await button(app, '现金').click()
  await button(app, '5 元').click()
  await site.post('fault', { path: 'vyapi/user/reward', refuse: '操作太频繁', times: 1 })
  await button(app, '确定').click()
  await says(app, '操作太频繁')
  await button(app, '取消').click()
  await app.getByRole('dialog').waitFor({ state: 'detached' })
  await app.getByRole('button', { name: '打赏' }).click()
  await expect.poll(() => button(app, '5 元').getAttribute('aria-pressed')).toBe('true')
  await site.post('fault', { path: 'vyapi/user/reward', delay: 800 })
  await button(app, '确定').dblclick()
  await app.getByRole('radio', { name: '余额支付' }).click()
  await button(app, '确认支付').click()
  for (const digit of '999999') await button(app, digit).click()
  await app.getByRole('dialog').getByText('支付密码错误').waitFor()

  await site.post('fault', { path: payOrder, delay: 800 })
  for (const digit of '12345') await button(app, digit).click()
  await button(app, '6').dblclick()
  await says(app, '支付成功')
  await app.getByText('已有 24 人打赏').waitFor()
  // The refused one, and one more.
  expect(await site.calls('vyapi/user/reward')).toHaveLength(2)
  const payments = await site.calls(payOrder)
  expect(payments).toHaveLength(2)
  expect(JSON.stringify(payments)).not.toContain('123456')
})

test('a post is bought: a refused order opens nothing, an unanswered payment is told and not made anew', async () => {
  const { app, site } = await openApp(page(29), { uid: 1 })
  const buy = app.getByRole('button', { name: '支付 50 积分解锁全部付费图片' })
  await site.post('fault', { path: 'vyapi/com/createPayOrder', refuse: '该帖子已下架', times: 1 })
  await buy.click()
  await says(app, '该帖子已下架')

  await site.post('fault', { path: payOrder, status: 500, done: true, times: 1 })
  await site.post('fault', { path: 'payapi/index/queryOrder', status: 500 })
  await tap(app, buy)
  await app.getByText('本次支付将消耗50积分').waitFor()
  await button(app, '确定').click()
  await app.getByText('正在确认支付结果').waitFor()

  await site.post('fault', { path: 'payapi/index/queryOrder' })
  await buy.waitFor({ state: 'detached' })
  expect(await site.calls(payOrder)).toHaveLength(1)
})

test('a payment app may be left without paying; the post opens when it has been paid', async () => {
  const { app } = await openApp(page(28), { uid: 1 })
  const buy = app.getByRole('button', { name: '支付￥ 3 元解锁全部付费内容' })
  await buy.click()
  await app.getByRole('radio', { name: '支付宝支付' }).click()
  await button(app, '确认支付').click()
  await button(app, '取消').click()
  await says(app, '已取消支付')
  await tap(app, '确认支付')
  await button(app, '完成').click()
  await says(app, '支付成功')
  await buy.waitFor({ state: 'detached' })
})

test('whoever closes the sheet before the wallet has answered is led nowhere', async () => {
  const { app, site } = await openApp(page(30), { uid: 31 })
  const path = 'payapi/Index/get_my_wallet'
  await site.post('fault', { path, delay: 100_000 })
  await app.getByRole('button', { name: /解锁全部付费附件/ }).click()
  const sheet = app.getByRole('dialog', { name: '支付方式' })
  await sheet.waitFor()
  await app.goBack()
  await sheet.waitFor({ state: 'detached' })
  const answer = app.waitForResponse(/get_my_wallet/)
  await site.post('answer', { path })
  await (await answer).finished()
  await app.evaluate(() => new Promise(resolve => requestAnimationFrame(resolve)))
  expect(app.url()).toContain('post-page?id=30')
})
