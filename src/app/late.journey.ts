/*
 * Holds back single answers of the site and lets the member go on meanwhile, to see what a late
 * answer still does. The pattern repeats: `hold` a path, act, wait with `sent` until the call has
 * reached the site, do the next thing, then release the answer by posting `answer`. Waiting for
 * `sent` matters, since otherwise the next step could come before the call. The steps of the first
 * test share one site, so its call counts add up from step to step.
 */
import { expect, test } from 'vitest'
import { enterPassword, frontPage, goTo, openApp, says, tap } from '../../test/openApp'

test('the next thing is done while an answer is missing: it ends what was sent, and nothing else', async () => {
  const { app, site } = await openApp('/packageD/blind-box/gem-detail?id=1', { uid: 2 })
  const top = frontPage(app)
  // Only the next call is held, because of `times: 1`; later calls to the same path are answered
  // normally.
  const hold = (path: string) => site.post('fault', { path, delay: 60_000, times: 1 })
  const sent = (path: string, times = 1) => expect.poll(() => site.calls(path)).toHaveLength(times)

  // A draw that is given up before anything was sent costs nothing.
  await tap(app, top.getByRole('button', { name: /积分夺宝/ }))
  await app.getByText('是否确认夺宝').waitFor()
  await hold('loot/index/get_my_log')
  // The page may have asked for this before, so the count is taken before the tap and one more is
  // expected.
  const looked = (await site.calls('loot/index/get_my_log')).length
  await tap(app, '确认')
  await sent('loot/index/get_my_log', looked + 1)
  await goTo(app, '/packageB/wallet/wallet_withdraw')
  await site.post('answer', { path: 'loot/index/get_my_log' })

  // The second withdrawal keeps its form when the first one is answered.
  await tap(app, top.getByText('提现到'))
  await tap(app, '支付宝')
  await top.getByLabel('支付宝', { exact: true }).fill('lin@example.com')
  await top.getByLabel('提现金额', { exact: true }).fill('20')
  await hold('payapi/index/withdraw')
  await tap(app, '提现')
  await enterPassword(app)
  await sent('payapi/index/withdraw')
  await app.goBack()
  await top.getByLabel('提现金额', { exact: true }).fill('30')
  await site.post('answer', { path: 'payapi/index/withdraw' })
  await says(app, '提现')
  expect(await top.getByLabel('提现金额', { exact: true }).inputValue()).toBe('30')
  // Checked this late on purpose: the draw's answer was released several steps ago, so an order
  // that followed from it would have shown up by now.
  expect(await site.calls('loot/user/create_order')).toHaveLength(0)

  // What is being ordered goes to the address that the page shows.
  await goTo(app, '/packageB/cart/cart')
  await tap(app, '去结算')
  const order = 'ebapi/auth_api/create_order_new'
  await hold(order)
  await tap(app, '立即支付')
  await sent(order)
  await tap(app, top.getByText('湖东路18号'))
  // While the order is on its way, a tap on the address must only tell the member to wait.
  await says(app, '正在提交，请稍候')
  await app.goBack()
  await site.post('answer', { path: order })
  await says(app, '订单已提交，请到“我的订单”中支付')

  // Each of two members is muted by a call of their own.
  await goTo(app, '/user/admin/member?fid=1')
  const mute = async (place: number) => {
    await tap(app, top.getByRole('button', { name: '管理' }).nth(place))
    await tap(app, '禁言')
    await tap(app, '1天')
    await tap(app, '确定')
  }
  await hold('vyapi/com/prohibit')
  await mute(0)
  await sent('vyapi/com/prohibit')
  await app.goBack()
  await mute(1)
  await sent('vyapi/com/prohibit', 2)
  // This message belongs to the second member, whose call isn't held. The first member's call is
  // answered only after it, and has to be told as well.
  await says(app, '禁言成功')
  await site.post('answer', { path: 'vyapi/com/prohibit' })
  await says(app, '禁言成功')

  // A refusal is told, wherever the member is by then.
  const { app: phone } = await openApp('/packageA/post-page/post-page?id=18', { uid: 7, on: site })
  const accept = 'vyapi/answer/acceptAnswer'
  await site.post('fault', { path: accept, delay: 60_000, refuse: '问题已关闭' })
  await frontPage(phone).locator('article, li').getByRole('button', { name: '更多操作' }).first().tap()
  await tap(phone, '采纳')
  await tap(phone, '确认')
  await sent(accept)
  await goTo(phone, '/packageB/notice/notice')
  await site.post('answer', { path: accept })
  await says(phone, '问题已关闭')
})

test('whoever is there after a logout hears nothing of what was still on its way', async () => {
  const { app, site } = await openApp('/packageB/coupon-page/coupon', { uid: 2 })
  const path = 'ebapi/coupons_api/user_get_coupon'
  await site.post('fault', { path, delay: 60_000 })
  await tap(app, '立即领取')
  await expect.poll(() => site.calls(path)).toHaveLength(1)
  await goTo(app, '/packageA/set/set')
  await tap(app, '退出登录')
  await tap(app, '确定')
  await app.waitForURL(/coupon/)
  // Takes out the messages heard so far, until none is left, so that those of the logout don't
  // count below.
  while (await app.evaluate(() => window.hear?.('')));
  // Listening starts before the answer is released, or the response could slip by unnoticed.
  const answered = app.waitForResponse(/user_get_coupon/)
  await site.post('answer', { path })
  await answered
  // That nothing is said can't be waited for, so the app gets a second in which it could speak up.
  await app.waitForTimeout(1000)
  expect(await app.evaluate(() => window.hear?.(''))).toBeFalsy()
})
