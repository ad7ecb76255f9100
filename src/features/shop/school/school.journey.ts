/*
 * Follows readers through whole purchases in the school: coupon and payment, tokens bought by a
 * guest on an iPhone, an article that must stay locked, and paying for the shelf. The tests act
 * through the buttons of the app, while `site` plays the back end's part by failing calls or
 * reporting a payment. Each test opens the app anew with its own user and device.
 */
import { expect, test } from 'vitest'
import { frontPage, logInByPassword, openApp, says, tap } from '../../../../test/openApp'

test('a course for which a coupon was chosen is the member’s as soon as the back end has heard of its payment', async () => {
  const { app, site } = await openApp('/packageC/columnsDetails/columnsDetails?id=14&type=0', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '立即订阅' }).tap()
  await top.getByText('选择优惠券').tap()
  await tap(app, app.getByRole('dialog').getByRole('radio', { name: '￥5' }))
  await top.getByText('实付款 ￥64.00').waitFor()
  // The coupon has to outlast a reload: `useCourseOrder` keeps its id in the address, so the sum
  // to pay is still ￥64.00 afterwards.
  await app.reload()
  await top.getByRole('button', { name: '立即支付' }).tap()
  await top.getByText('应付金额：￥64.00').waitFor()
  const number = await top.getByText(/^\d{12,}$/).innerText()
  // The outside payment page is replaced by an empty answer, so nothing is really paid.
  await app.route('**/demo/paid*', route => route.fulfill({ body: '{}' }))
  await top.getByRole('button', { name: '确认支付' }).tap()
  // The reader claims to have paid, but the site hasn't heard of it yet. The course must not be
  // listed until it has.
  await app.getByRole('dialog').getByRole('button', { name: '完成' }).tap()
  await says(app, '正在确认支付结果')
  await top.getByText('一页纸的家庭账本').waitFor()
  expect(await top.getByText('面包的第一个月').count()).toBe(0)
  await top.getByText('正在确认支付结果').waitFor()
  // Now the back end learns of the payment, and the course has to appear without another tap.
  await site.post('paid', { order_id: number })
  await top.getByText('面包的第一个月').waitFor()
})

test('a guest on an iPhone buys tokens and a course, reads it, and still has it after a login', async () => {
  const { app, site } = await openApp('/packageB/wallet/recharge', { iPhone: true })
  const top = frontPage(app)
  await top.getByText('300兰币').tap()
  // Some sites tell only members how a payment has ended.
  const body = { code: 200, msg: 'error', data: { info: '请先登录', need_login: 1 } }
  // This fault has no `times`, as both rounds of the loop below need it.
  await site.post('fault', { path: 'payapi/index/queryOrder', body })
  // The first purchase is cancelled and the second completed: a balance of 300, not 600, shows
  // that the cancelled one brought nothing.
  for (const outcome of ['取消', '完成']) {
    await tap(app, '立即充值')
    await tap(app, '直接支付')
    await tap(app, outcome)
  }
  await top.getByText('兰币余额 300').waitFor()
  // The back end's demand for a login must not reach a guest who has just paid.
  expect(await app.evaluate(() => window.hear?.('请先登录'))).toBeUndefined()

  // Changing the hash moves to the course without reloading the app, so the guest's state stays.
  await app.evaluate(() => (location.hash = '#/packageC/columnsDetails/columnsDetails?id=14&type=0'))
  await top.getByRole('button', { name: '立即订阅' }).tap()
  await app.getByRole('button', { name: '直接支付' }).tap()
  await top.getByRole('button', { name: '立即支付' }).tap()
  await top.getByText('兰币：300').waitFor()
  await top.getByRole('button', { name: '确认支付' }).tap()
  await top.getByRole('button', { name: '立即阅读' }).tap()
  await top.getByText('目录').waitFor()
  await top.getByRole('button', { name: '立即阅读' }).tap()
  await top.getByText('本章共').waitFor()

  await top.getByRole('button', { name: '参与讨论' }).tap()
  await app.getByRole('dialog').getByRole('button', { name: '登录' }).tap()
  await logInByPassword(app)
  await top.getByText('本章共').waitFor()
  // The comment sheet that led to the login opens again by itself.
  await app.getByPlaceholder('输入评论').waitFor()
  await app.evaluate(() => (location.hash = '/packageC/columnsOrder/order'))
  // The order that the guest made for 69 tokens is found among the member's orders after the
  // login.
  await top.getByText('实付款 69 兰币').waitFor()
})

test('an article that the back end gives away stays hidden from whoever doesn’t own it', async () => {
  const route = '/packageC/columnsRead/readSingle?id=20'
  const column = 'columnapi/column_api/get_product'
  const { app, site } = await openApp(route, {
    // The fault is set before the app opens, so that even the first call for the course fails.
    prepare: site => site.post('fault', { path: column, status: 500 }),
  })
  const top = frontPage(app)
  await top.getByRole('button', { name: '重试' }).waitFor()
  // As long as the course can't be loaded, nobody knows whether the reader owns it. The page
  // offers a retry and shows nothing of the article.
  expect(await top.getByText('本章共').count()).toBe(0)
  await site.post('fault', { path: column })
  await top.getByRole('button', { name: '重试' }).tap()
  // A guest might have bought the article as a member, so the login comes before the way to the
  // course page.
  await says(app, '请先登录再浏览')
  await logInByPassword(app)
  await top.getByRole('button', { name: '立即订阅' }).waitFor()
  expect(app.url()).toContain('columnsDetails')
})

test('what lies on the shelf can be paid together at once; orders name tokens and money apart', async () => {
  const { app } = await openApp('/packageC/bookShelf/bookShelf', { uid: 1 })
  const top = frontPage(app)
  await top.getByRole('button', { name: '去结算' }).tap()
  await top.getByRole('button', { name: '立即支付' }).waitFor()
  // The checkout must name money alone here, since an order can't mix it with tokens.
  expect(await top.getByText('兰币').count()).toBe(0)
  await app.evaluate(() => (location.hash = '/packageC/columnsOrder/order'))
  await top.getByText('实付款 12 兰币').waitFor()
  await top.getByText('实付款 ￥99.00').waitFor()
})

test('whatever lies on the shelf is sold together on an iPhone, where all of it costs tokens', async () => {
  const { app } = await openApp('/packageC/bookShelf/bookShelf', { uid: 1, iPhone: true })
  const top = frontPage(app)
  await tap(app, '去结算')
  await tap(app, '立即支付')
  // One sum in tokens for the whole shelf shows that nothing had to be ordered apart.
  await top.getByText('应付金额：93.9 兰币').waitFor()
})
