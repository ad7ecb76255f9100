/*
 * Drives the app in a browser through logins with WeChat, QQ, Feishu and DingTalk accounts. Each
 * journey opens a route on a site prepared with its own config, taps through the pages, then reads
 * localStorage to see who is logged in. Some play a member who picks an account; others open an
 * address with a foreign or outdated code and expect a question or a refusal. The steps depend on
 * their order, as most wait for a page or toast that the step before brought.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { openApp, says, tap } from '../../../../test/openApp'

const login_set = ['mobile', 'weixin', 'QQ', 'dingding', 'fly'].map(sign => ({ sign, status: 1 }))
const onlyOutside = login_set.slice(1)

/**
 * The given config is spread last, so a journey's own login_set replaces the full list.
 */
const open = (route: string, config: object, uid?: number) =>
  openApp(route, { uid, prepare: site => site.post('config', { third_login: '1', login_set, ...config }) })

/**
 * Clicks 5 px from the text's top left corner; Playwright would otherwise click its centre.
 */
const agree = (app: Page) => app.getByText('已阅读并同意').click({ position: { x: 5, y: 5 } })
const userName = (app: Page) =>
  app.evaluate(() => JSON.parse(localStorage.getItem('userInfo') ?? '{}').nickname as string)

test('a new member from WeChat binds a number and is back at the post; nothing that WeChat said stays', async () => {
  const { app } = await open('/packageA/post-page/post-page?id=1', { other_login_must: '3' })
  const left: string[] = []
  app.on('console', message => left.push(message.text()))
  // Decoded, as a percent-encoded 阿远 would slip past the pattern at the end.
  app.on('framenavigated', frame => left.push(decodeURIComponent(frame.url())))
  await app.getByText('登录社区参与互动～').click()
  await tap(app, '微信登录')
  await says(app, '请先勾选同意用户协议')
  await agree(app)
  await tap(app, '微信登录')
  await app.getByText('以哪个账号登录？').waitFor()
  await app.goBack()
  await tap(app, '微信登录')
  await tap(app, '失败')
  await says(app, '操作失败，请重试')
  await tap(app, '微信登录')
  await tap(app, '阿远')

  await tap(app, '取消绑定')
  await app.getByText('注销这个账号').waitFor()
  await tap(app, '取消')
  await app.getByPlaceholder('请输入手机号码').fill('13911112222')
  await tap(app, '获取验证码')
  // The toast ends with the code, six characters long. Filling it in is enough: no button is
  // tapped before the post is back.
  await app.getByLabel('验证码').fill((await says(app, '验证码已发送')).slice(-6))
  await app.waitForURL(/post-page\?id=1$/)
  expect(await userName(app)).toBe('阿远')
  left.push(await app.evaluate(() => JSON.stringify([{ ...localStorage }, history.state])))
  expect(left.join('\n')).not.toMatch(/weixin-阿远|temporaryLogin|13911112222/)
})

test('who comes from QQ is told by QQ, not by an address', async () => {
  const content = encodeURIComponent('{"nickName":"小鹿"}')
  const { app, site } = await open(`/user/login-reg/qq-authorize?content=${content}&type=login`, {})
  await says(app, '操作失败，请重试')
  await agree(app)
  // The name in the address led to no call: takeQqProof gives only what qqLogin has put in memory,
  // and after a fresh start nothing is there.
  expect(await site.calls('vyapi/user/qqAuthLogin')).toEqual([])
  await tap(app, 'QQ登录')
  await tap(app, '小鹿')
  await app.waitForURL(/pages\/index\/index/)
  expect(await userName(app)).toBe('林间小鹿')
})

test('a login that Feishu’s page ends is the one that began here', async () => {
  const { app } = await open('/user/login-reg/ophonelogin', { login_set: onlyOutside })
  await agree(app)
  await tap(app, '飞书登录')
  await tap(app, '取消')
  // A code that merely arrives by address makes the app ask first, even though a visit to Feishu
  // began here a moment ago.
  await app.evaluate(() => (location.hash = '/user/login-reg/fly-authorize?code=fly-stranger&state=x'))
  await app.getByText('将为您登录账号“stranger”').waitFor()
  await tap(app, '取消')
  await tap(app, '飞书登录')
  await tap(app, '阿远')
  await app.waitForURL(/pages\/index\/index/)
  expect(await userName(app)).toBe('阿远')
})

test.each([
  ['user/login-reg/fly-authorize?code=fly-stranger'],
  ['user/login-reg/logging?code=weixin-stranger'],
  ['pages/index/logging?type=ddlogin&code=dingding-stranger'],
])('%s from a stranger takes nobody out of their account, nor their writing', async address => {
  const written = 'writing.1.post-9'
  const { app } = await openApp(`/${address}`, {
    uid: 1,
    storage: {
      [written]: JSON.stringify({ time: Date.now(), writing: { title: '没写完' } }),
      // Feishu's page was opened from here, before the member logged in.
      outsideVisit: JSON.stringify({ kind: 'fly', time: Date.now() }),
    },
    prepare: site => site.post('config', { login_set, website_connect_open: 1 }),
  })
  const kept = () => app.evaluate(key => localStorage.getItem(key), written)
  await tap(app, '取消')
  await app.waitForURL(/pages\/index\/index/)
  expect([await userName(app), await kept()]).toEqual(['林间小鹿', expect.stringContaining('没写完')])
  // This time the stranger's login is accepted. logOutOther then logs the first member out with
  // isExpired, which keeps their unsent writing.
  await app.evaluate(hash => (location.hash = hash), `/${address}`)
  await tap(app, '登录')
  await expect.poll(() => userName(app)).not.toBe('林间小鹿')
  expect(await kept()).toContain('没写完')
})

test.each([
  ['says that it takes no new members', 'fly-阿远', { is_register: 0 }, '目前暂未开启飞书注册'],
  ['refuses an old code', 'old', {}, '授权已失效，请重新授权'],
])('a site that %s lets nobody in from outside', async (_, code, method, text) => {
  // The first row lays is_register: 0 over each method; the second adds nothing, so there the code
  // alone is the reason.
  const { app } = await open(`/user/login-reg/fly-authorize?code=${code}`, {
    login_set: onlyOutside.map(each => ({ ...each, ...method })),
  })
  await says(app, text)
  await app.getByRole('button', { name: '微信登录' }).waitFor()
  expect(await app.evaluate(() => localStorage.getItem('token'))).toBeNull()
})
