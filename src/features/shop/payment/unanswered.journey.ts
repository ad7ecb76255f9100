import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, logInByPassword, openApp, says, tap } from '../../../../test/openApp'

declare global {
  interface Window {
    /** What the other apps say in the end, by their names. */
    answer: Record<string, (given: unknown) => void>
  }
}

/** A payment app and a login app that answer when the test says so. */
function attachApps() {
  window.answer = {}
  const wait = (name: string) => () => new Promise(resolve => (window.answer[name] = resolve))
  Object.assign(window.phoneShell ?? {}, { pay: wait('支付宝') })
  Object.assign(window, { phoneSignIn: { weixin: wait('微信') } })
}

/** The phone's own way back: no app says anything. */
const switchBack = (app: Page) => app.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))

/** Logs out, and opens a page that wants a login. */
async function logOut(app: Page) {
  await app.evaluate(() => (location.hash = '/packageA/set/set'))
  await tap(app, '退出登录')
  await tap(app, '确定')
  await app.waitForURL(address => !address.hash.includes('set/set'))
  await app.evaluate(() => (location.hash = '/packageB/address/address'))
  await app.waitForURL(/login-reg/)
}

test('apps that were left without an answer lock nothing, and what they say later is nothing to the next member', async () => {
  const { app, site } = await openApp('/packageB/wallet/recharge', {
    uid: 1,
    installed: true,
    prepare: site =>
      site.post('config', {
        third_login: '1',
        login_set: ['mobile', 'mobile_password', 'email', 'weixin'].map(sign => ({ sign, status: 1 })),
      }),
  })
  const top = frontPage(app)
  await app.addInitScript(attachApps)
  await app.reload()
  await tap(app, '立即充值')
  await tap(app, top.getByRole('radio', { name: '支付宝支付' }))
  await tap(app, '确认支付')
  await app.waitForFunction(() => window.answer['支付宝'])
  await switchBack(app)
  await top.getByText('正在确认支付结果').waitFor()

  await logOut(app)
  await top.getByRole('checkbox').check()
  await tap(app, '微信登录')
  await switchBack(app)
  await logInByPassword(app, 12)
  await top.getByText('13800000012').waitFor()

  await app.evaluate(() => {
    window.answer['支付宝']?.('done')
    window.answer['微信']?.({ access_token: 'weixin-小鹿', openid: '小鹿' })
  })
  const [{ order_id } = {}] = await site.calls('payapi/index/pay_order')
  await site.post('paid', { order_id })
  await app.waitForTimeout(2000)
  expect(await app.evaluate(() => window.hear?.('支付'))).toBeUndefined()
  expect(await site.calls('vyapi/weixin/app_weixin_login')).toEqual([])

  await logOut(app)
  await logInByPassword(app, 1)
  await says(app, '「60兰币」支付成功')
})

test('whoever is back from a payment app is free at once; what it says a moment later still counts, but only once', async () => {
  const { app, site } = await openApp('/packageB/order/detail?id=1001', { uid: 1, installed: true })
  const top = frontPage(app)
  await app.addInitScript(attachApps)
  await app.reload()
  async function payInSilence() {
    await tap(app, '立即支付')
    await tap(app, top.getByRole('radio', { name: '支付宝支付' }))
    await tap(app, '确认支付')
    await app.waitForFunction(() => window.answer['支付宝'])
    await switchBack(app)
    await top.getByText('正在确认支付结果').waitFor()
    await app.goBack()
    await top.getByText('订单信息').waitFor()
    expect(await top.getByRole('button', { name: /立即支付|取消订单/ }).count()).toBe(0)
  }
  const answer = (outcome: string) =>
    app.evaluate(outcome => {
      window.answer['支付宝']?.(outcome)
      delete window.answer['支付宝']
    }, outcome)

  await payInSilence()
  await answer('cancelled')
  await says(app, '已取消支付')
  await payInSilence()
  await site.post('paid', { order_id: '1001' })
  await tap(app, '查询支付结果')
  await top.getByText('申请退款').waitFor()
  await answer('done')
  await app.waitForTimeout(1000)
  expect(await top.getByText('正在确认支付结果').count()).toBe(0)
  expect(await app.evaluate(() => window.hear?.('支付'))).toBeUndefined()
})

test('a payment that was given up, and arrived while the app was closed, is told at the next start', async () => {
  const order = { orderId: '1001', purchase: 'mall', storeName: '补光灯' }
  const paidAt = Date.now() - 600_000
  const writing = { order, buys: [], made: paidAt, terms: 0, state: 'unheard', method: 'alipay', paidAt }
  const { app } = await openApp('', {
    uid: 1,
    storage: { 'writing.1.orders.1001': JSON.stringify({ time: paidAt, writing }) },
    prepare: site => site.post('paid', { order_id: '1001' }),
  })
  await says(app, '「补光灯」支付成功')
})
