import { expect, test } from 'vitest'
import { enterPassword, frontPage, openApp, says, tap } from '../../../../test/openApp'

test('a paid box opens once, though the back end hears of the payment late, and its prize is claimed once', async () => {
  const { app, site } = await openApp('/packageD/blind-box/detail?id=2', { uid: 1 })
  const page = () => frontPage(app)
  const dialog = app.getByRole('dialog')
  await page()
    .getByRole('button', { name: /开启盲盒/ })
    .tap()
  await page().getByRole('radio', { name: /余额/ }).tap()
  await site.post('fault', {
    path: 'box/user/get_order_info',
    times: 1,
    body: { code: 200, msg: 'ok', data: { order_id: '1', order_status: 0 } },
  })
  await page().getByRole('button', { name: '确认支付' }).tap()
  await enterPassword(app)

  const claim = dialog.getByRole('button', { name: '领取课程' })
  await claim.waitFor()
  await says(app, '好运已到账')
  await app.goBack()
  await claim.waitFor({ state: 'detached' })
  await app.reload()
  await page()
    .getByRole('button', { name: /开启盲盒/ })
    .waitFor()
  expect(app.url()).not.toMatch(/orderId=\d/)

  await app.goto(app.url().replace(/#.*/, '#/packageD/blind-box/my-mystery'))
  await page().getByRole('button', { name: '待领取' }).first().tap()
  await site.post('fault', { path: 'box/user/get_award_column', status: 500, done: true, times: 1 })
  await page().getByRole('button', { name: '领取' }).first().tap()
  await dialog.getByRole('button', { name: '确认' }).tap()
  await says(app, '领取成功')
  await app.waitForURL(/order-detail/)
  await page().getByText('交易完成，感谢您的支持').waitFor()
})

test('a box whose payment had no answer opens by itself once it is known to be paid', async () => {
  const { app, site } = await openApp('/packageD/blind-box/detail?id=1', { uid: 1 })
  const page = () => frontPage(app)
  const buy = page().getByRole('button', { name: /开启盲盒/ })
  await buy.tap()
  const order = (
    await page()
      .getByText(/^\d{18}$/)
      .innerText()
  ).trim()
  await site.post('fault', { path: 'payapi/index/queryOrder', status: 500 })
  await page().getByRole('button', { name: '确认支付' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '没有结果' }).tap()
  await page().getByRole('button', { name: '查询支付结果' }).waitFor()
  await app.goBack()

  await site.post('paid', { order_id: order })
  await site.post('fault', { path: 'payapi/index/queryOrder' })
  await app.getByText('恭喜你拆到了').waitFor()
})

test('money that arrives after a payment app has said "cancelled" opens the box, and nothing is cancelled or paid again', async () => {
  const { app, site } = await openApp('/packageD/blind-box/detail?id=1', { uid: 1 })
  const takesMoney = 'payapi/index/pay_order'
  const buy = frontPage(app).getByRole('button', { name: /开启盲盒/ })
  await app.route('**/demo/paid*', route => route.fulfill({ body: '{}' }))
  await tap(app, buy)
  await tap(app, '确认支付')
  await tap(app, '取消')
  await tap(app, buy)
  await frontPage(app).getByText('确认支付').waitFor()
  await app.goBack()
  await buy.waitFor()

  const [{ order_id } = {}] = await site.calls(takesMoney)
  await site.post('paid', { order_id })
  await app.getByText('恭喜你拆到了').waitFor()
  expect(await site.calls('payapi/index/cancelPay')).toEqual([])
  expect(await site.calls(takesMoney)).toHaveLength(1)
})

test('a reading that was paid for shows, though the member has left before it came, and costs nothing again', async () => {
  const { app, site } = await openApp('/packageD/blind-box/luck', { uid: 1 })
  const page = () => frontPage(app)
  await page().getByRole('button', { name: '请选择出生年月' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await page().getByRole('button', { name: '立即测算今日时运' }).tap()
  await page().getByRole('radio', { name: /余额/ }).tap()
  await page().getByRole('button', { name: '确认支付' }).tap()
  await enterPassword(app)
  await page().getByText('正在测算中...').waitFor()
  await app.goto(app.url().replace(/#.*/, '#/pages/index/index'))
  await app.goto(app.url().replace(/#.*/, '#/packageD/blind-box/luck'))
  await page().getByText('正在测算中...').waitFor()
  await page().getByText('正在测算中...').waitFor({ state: 'detached' })
  expect(await page().getByRole('button', { name: '立即测算今日时运' }).count()).toBe(0)
  expect(await site.calls('box/user/create_luck_order')).toHaveLength(1)
})
