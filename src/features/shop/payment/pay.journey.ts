import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { knownForums } from '../../../../demo/seed/known'
import { enterPassword, frontPage, logInByPassword, openApp, says, tap } from '../../../../test/openApp'

const forum = `/packageA/forum-detail/index?fid=${knownForums.photoClass}`
const takesMoney = 'payapi/index/pay_order'

/** As if a payment had gone out long ago, or so many ms. */
const letTimePass = (app: Page, ms = 7_200_000) =>
  app.evaluate(ms => {
    for (const [key, text] of Object.entries(localStorage))
      if (key.includes('.orders.'))
        localStorage.setItem(key, text.replace(/"paidAt":\d+/, `"paidAt":${Date.now() - ms}`))
  }, ms)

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
  // Whoever comes back after that finds the same order.
  await app.goBack()
  await app.goBack()
  await tap(app, '确认')
  await tap(app, '付费加入')
  await pay()

  // The line breaks before the payment has arrived: once it can't arrive any more, the same order is offered again.
  await site.post('fault', { path: takesMoney, status: 500, times: 1 })
  await enterPassword(app, '123456')
  await top.getByRole('button', { name: '查询支付结果' }).waitFor()
  expect(await top.getByRole('radio').count()).toBe(0)
  await app.goBack()
  await top.getByText('正在确认支付结果').waitFor()
  await letTimePass(app)

  // This time it has arrived, but the answer is for a second one, which the browser has sent by itself.
  await top.getByText('付费加入').tap()
  await pay()
  await site.post('fault', { path: takesMoney, refuse: '订单已支付', done: true, times: 1 })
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
  await says(app, '正在确认支付结果')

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

test('whoever has read that a payment is being confirmed hears how it ended', async () => {
  const { app, site } = await openApp('/packageC/points-order/confirm?id=1', { uid: 1 })
  await tap(app, '立即兑换')
  await app.getByText('兑换确认').waitFor()
  await site.post('fault', { path: 'shopapi/auth_api/pay_order_new', status: 500, done: true, times: 1 })
  await site.post('fault', { path: 'shopapi/user_api/get_order', status: 500, times: 2 })
  await tap(app, '确定')
  await says(app, '「社区贴纸 一套十二张」支付成功')
  await frontPage(app).getByText('订单信息').waitFor()
})

test('a membership is sold only to those who see what they have', async () => {
  const centre = '/packageB/member/member-center'
  const { app, site } = await openApp(centre, { uid: 4 })
  const { app: other } = await openApp(centre, { uid: 4, on: site })
  for (const phone of [app, other]) {
    await frontPage(phone).getByRole('checkbox').check()
    await tap(phone, '立即购买')
    if (phone === other) break
    await frontPage(app).getByRole('radio', { name: '支付宝支付' }).tap()
    await tap(app, '确认支付')
    await tap(app, '完成')
    await frontPage(app).getByText('恭喜您，您已成为我们的').waitFor()
    await site.post('fault', { path: 'vyapi/membership/get_membership_info', status: 500, times: 1 })
  }
  await says(other, '网络繁忙')
  await tap(other, '立即购买')
  await says(other, '会员信息有更新')
  await frontPage(other).getByText('立即续费').waitFor()
  expect(await site.calls('vyapi/membership/create_order')).toHaveLength(1)
})

test('a payment that arrives late is told, though the member pays for another plan by then', async () => {
  const { app, site } = await openApp('/packageB/member/member-center', { uid: 4 })
  const top = frontPage(app)
  await top.getByRole('checkbox').check()
  await tap(app, top.getByRole('radio', { name: /季度会员/ }))
  await tap(app, '立即购买')
  await tap(app, top.getByRole('radio', { name: '支付宝支付' }))
  await tap(app, '确认支付')
  await tap(app, '直接返回')
  await top.getByText('正在确认支付结果').waitFor()
  await letTimePass(app, 40_000)
  await tap(app, '重新支付')
  await tap(app, '仍要支付')
  await top.getByText('确认支付').waitFor()
  await app.goBack()
  await tap(app, top.getByRole('radio', { name: /月度会员/ }))
  await tap(app, '立即购买')
  await top.getByText('￥12').first().waitFor()
  const [{ order_id } = {}] = await site.calls(takesMoney)
  await site.post('paid', { order_id })
  await says(app, '「季度会员」支付成功')
})

test('a page that was open during a payment sells nothing until it knows the paid order', async () => {
  const { app } = await openApp('/packageB/order/detail?id=1001', { uid: 1 })
  const tab = await app.context().newPage()
  await tab.goto(app.url())
  await tab.getByText('立即支付').waitFor()
  await tap(app, '立即支付')
  await frontPage(app).getByText('确认支付').waitFor()
  const payPage = await app.context().newPage()
  await payPage.goto(app.url())
  await payPage.getByText('确认支付').waitFor()
  for (const page of [tab, payPage]) await page.route('**/get_order*', route => route.abort())
  await frontPage(app).getByRole('radio', { name: '支付宝支付' }).tap()
  await tap(app, '确认支付')
  await tap(app, '完成')
  await tab.getByRole('heading', { name: '支付成功' }).waitFor()
  expect(await tab.getByText('立即支付').count()).toBe(0)
  await payPage.getByText('确认支付').waitFor({ state: 'detached' })
  await tab.unroute('**/get_order*')
  await tab.getByText('申请退款').waitFor()
})

test('what one order is being paid for is sold by no other one, and nothing is asked for first', async () => {
  const { app, site } = await openApp('/packageC/columnsOrder/detail?id=3001', { uid: 1 })
  const top = frontPage(app)
  await tap(app, '立即支付')
  await top.getByText('确认支付').waitFor()
  const payPage = await app.context().newPage()
  await payPage.goto(app.url())
  await payPage.getByText('确认支付').waitFor()

  // The same course by a new order, from its own page.
  await app.route('**/demo/paid*', route => route.fulfill({ body: '{}' }))
  await app.evaluate(() => (location.hash = '#/packageC/columnsDetails/columnsDetails?id=1&type=0'))
  await tap(app, '立即订阅')
  await tap(app, '立即支付')
  const number = await top.getByText(/^\d{12,}$/).innerText()
  await tap(app, top.getByRole('radio', { name: '支付宝支付' }))
  await tap(app, '确认支付')
  await tap(app, '完成')
  await says(app, '正在确认支付结果')

  await payPage.getByText('正在确认支付结果').waitFor()
  expect(await payPage.getByRole('radio').count()).toBe(0)
  await app.evaluate(() => (location.hash = '#/packageC/columnsOrder/detail?id=3001'))
  await top.getByText('取消订单').waitFor()
  await top.getByText('正在确认支付结果').waitFor()
  expect(await top.getByText('立即支付').count()).toBe(0)
  expect(await site.calls(takesMoney)).toHaveLength(1)

  // Now the member has the course.
  await site.post('paid', { order_id: number })
  await tap(app, '立即支付')
  await says(app, '您已拥有，无需重复支付')
  expect(await site.calls(takesMoney)).toHaveLength(1)
})

test('a payment whose login has expired is its buyer’s alone, and so is the page where they pay', async () => {
  const { app, site } = await openApp('/packageB/wallet/recharge', { uid: 1 })
  const top = frontPage(app)
  await tap(app, '立即充值')
  await tap(app, top.getByRole('radio', { name: '支付宝支付' }))
  await tap(app, '确认支付')
  const body = { code: 200, msg: 'error', data: { info: '登录已过期', need_login: 1 } }
  await site.post('fault', { path: 'payapi/index/queryOrder', body, times: 1 })
  await tap(app, '完成')
  await logInByPassword(app, 4)
  await app.waitForURL('**/pages/index/index')
  await app.evaluate(() => (location.hash = '#/packageB/wallet/recharge'))
  await tap(app, '立即充值')
  await top.getByText('确认支付').waitFor()
})
