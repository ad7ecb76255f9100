import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { knownForums } from '../../../../demo/seed/known'
import { enterPassword, frontPage, openApp, says, tap } from '../../../../test/openApp'

const forum = `/packageA/forum-detail/index?fid=${knownForums.photoClass}`
const takesMoney = 'payapi/index/pay_order'

/** As if a payment had gone out long ago. */
const letTimePass = (app: Page) =>
  app.evaluate(() => {
    for (const [key, text] of Object.entries(localStorage))
      if (key.includes('.orders.'))
        localStorage.setItem(key, text.replace(/"paidAt":\d+/, `"paidAt":${Date.now() - 7_200_000}`))
  })

test('a fee is taken once, whatever becomes of the answers, and the member knows of it', async () => {
  const { app, site } = await openApp(forum, { uid: 9 })
  const top = frontPage(app)
  async function pay() {
    await top.getByRole('radio', { name: /余额：100）/ }).tap()
    await top.getByRole('button', { name: '确认支付' }).tap()
  }
  await top.getByText('付费加入').tap()
  await pay()
  await enterPassword(app, '999999')
  await app.getByRole('dialog').getByText('支付密码错误').waitFor()

  // The line breaks before the payment has arrived: once it can't arrive any more, the same order is offered again.
  await site.post('fault', { path: takesMoney, status: 500, times: 1 })
  await enterPassword(app, '123456')
  await top.getByRole('button', { name: '查询支付结果' }).waitFor()
  expect(await top.getByRole('radio').count()).toBe(0)
  await app.goBack()
  await top.getByText('正在确认支付结果').waitFor()
  await letTimePass(app)

  // This time it has arrived, but its answer hasn't.
  await top.getByText('付费加入').tap()
  await pay()
  await site.post('fault', { path: takesMoney, status: 500, done: true, times: 1 })
  await enterPassword(app, '123456')
  await says(app, '支付成功')

  await top.getByText('立即续费').tap()
  await top.getByText('余额：1）').waitFor()
  const payments = await site.calls(takesMoney)
  expect(new Set(payments.map(fields => JSON.stringify({ ...fields, password: '' }))).size).toBe(1)
})

test('a payment app that says nothing is asked about; who leaves it without paying is back at the forum', async () => {
  const { app } = await openApp(forum, { uid: 9 })
  const top = frontPage(app)
  const inApp = (name: string) => app.getByRole('dialog').getByRole('button', { name }).tap()
  await top.getByText('付费加入').tap()
  const pay = top.getByRole('button', { name: '确认支付' })
  await pay.tap()
  await inApp('没有结果')
  await top.getByText('正在确认支付结果').waitFor()
  await letTimePass(app)
  await top.getByText('微信没有返回支付结果').waitFor()
  await tap(app, '重新支付')
  await tap(app, '仍要支付')
  await pay.tap()
  await inApp('取消')
  await says(app, '支付失败')
  await top.getByText('付费加入').waitFor()
  await app.goBack()
  await expect.poll(() => app.url()).not.toContain('packageB/pay')
})

test('a payment of which the back end hears late is the only one, whatever is tapped meanwhile', async () => {
  const { app, site } = await openApp(forum, { uid: 9 })
  await app.route('**/demo/paid*', route => route.fulfill({ body: '{}' }))
  const top = frontPage(app)
  await top.getByText('付费加入').tap()
  await top.getByRole('radio', { name: '支付宝支付' }).tap()
  await tap(app, '确认支付')
  await tap(app, '完成')
  await says(app, '支付成功')

  await top.getByText('正在确认支付结果').waitFor()
  expect(await top.getByText('付费加入').count()).toBe(0)
  await app.reload()
  await top.getByText('正在确认支付结果').waitFor()
  const tab = await app.context().newPage()
  await tab.goto(app.url())
  await tab.getByText('正在确认支付结果').waitFor()
  const [order_id, ...others] = (await site.calls(takesMoney)).map(fields => fields.order_id)
  await site.post('paid', { order_id })
  for (const page of [app, tab]) await page.getByText('立即续费').waitFor()
  expect(others).toEqual([])
  expect(await site.calls('vyapi/forumshop/forum_create_order')).toHaveLength(1)
})
