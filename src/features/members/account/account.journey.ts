/*
 * Drives the app in a browser against the demo site, through binding, unbinding, passwords,
 * cancelling and registering. Each test opens its own app, as a given member or as a guest, and
 * works through fields and buttons as a member would. Several also search what the browser has
 * kept for numbers, codes or passwords, or ask the site which calls it got. Faults set on the site
 * stand in for answers that are late or lost.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { encipher } from '../../../../demo/cipher'
import { openApp, says, tap } from '../../../../test/openApp'

/** Pages below the top one stay in the document. */
const field = (app: Page, label: string) => app.getByPlaceholder(label).last()
const row = (app: Page, name: RegExp) => app.getByRole('button', { name }).last().click()

/** The demo site tells the code in the toast. */
async function receiveCode(app: Page, before = 'none') {
  await tap(app, '获取验证码')
  let text = before
  // The toast of an earlier request may still be showing. Polling until the text lacks the code in
  // `before` keeps a second request from handing back the first code.
  await expect.poll(async () => (text = await says(app, '验证码已发送'))).not.toContain(before)
  return text.slice(-6)
}

/**
 * Storage, history state and address in one text, so a single search shows whether a value was
 * left in any of them.
 */
const kept = (app: Page) =>
  app.evaluate(() =>
    JSON.stringify([{ ...localStorage }, { ...sessionStorage }, history.state, location.href]),
  )

test('another number is bound once the old one is proved, and nothing of it is left behind', async () => {
  const { app } = await openApp('/user/account/account', { uid: 1 })
  await row(app, /手机号码 138\*{4}0001/)
  await tap(app, '更换手机号码')
  const old = await receiveCode(app)
  // A wrong code comes first: it must be refused without leaving the page, so that the right one
  // can be filled into the same field.
  await field(app, '验证码').fill('123456')
  await tap(app, '下一步')
  await says(app, '验证码错误')
  await field(app, '验证码').fill(old)
  await tap(app, '下一步')

  // Typed with country code and hyphens on purpose; the row at the end must still read
  // 139****1111.
  await field(app, '请输入手机号').fill('+86 139-0000-1111')
  const code = await receiveCode(app, old)
  expect(await kept(app)).not.toMatch(/13900001111/)
  // No tap follows: filling in the code has to be enough to bind the number.
  await app.getByLabel('验证码').last().fill(code)
  await app.getByRole('button', { name: /手机号码 139\*{4}1111/ }).waitFor()
  await app.goBack()
  // The pages of the change must be gone from the history, so one step back leaves the account
  // pages altogether.
  await expect.poll(() => app.url()).not.toContain('user/account')
})

test('a new number is there again after "back", and bound even if the answer gets lost', async () => {
  const { app, site } = await openApp('/packageA/adminsafe/index', { uid: 54 })
  await row(app, /手机号 未绑定/)
  await field(app, '请输入手机号').fill('13900000054')
  const code = await receiveCode(app)
  await app.goBack()
  await row(app, /手机号 未绑定/)
  // The countdown must still be running on the reopened page, since the waiting time is held along
  // with the number.
  await app.getByRole('button', { name: /后重新获取/ }).waitFor()
  expect(await field(app, '请输入手机号').inputValue()).toBe('13900000054')
  expect(await kept(app)).not.toContain('13900000054')

  // The site binds the number but answers 500, once. bindContact then compares what the account
  // has with what was sent, and must take this for success.
  await site.post('fault', { path: 'vyapi/user/CheckVerifyBind', status: 500, done: true, times: 1 })
  await field(app, '验证码').fill(code)
  await tap(app, '完成')
  await app.getByRole('button', { name: /手机号 139\*{4}0054/ }).waitFor()
})

test('a new password wants a passed check, and then a new login', async () => {
  // Opens the last page directly, with no check passed before it, so the new password has to be
  // turned down.
  const { app } = await openApp('/packageA/adminsafe/edit?type=email', { uid: 1 })
  await field(app, '新密码').fill('stolen99')
  await tap(app, '完成')
  await says(app, '请先完成安全验证')

  const safe = await openApp('/packageA/adminsafe/index', { uid: 1 })
  await row(safe.app, /修改密码/)
  // Who gets no SMS needn't wait for an e-mail.
  const lost = await receiveCode(safe.app)
  await tap(safe.app, '邮箱验证')
  // The SMS code goes in as `before`, or its toast could be taken for the one with the e-mail
  // code.
  await field(safe.app, '验证码').fill(await receiveCode(safe.app, lost))
  await tap(safe.app, '完成')
  await field(safe.app, '新密码').fill('better99')
  await tap(safe.app, '完成')
  await safe.app.waitForURL(/ophonelogin/)
  expect(await kept(safe.app)).not.toContain('better99')
})

test('an outside account is unbound after a question, and another bound; the list shows it', async () => {
  const { app } = await openApp('/packageA/adminsafe/index', {
    uid: 1,
    // Only services that the site offers get a row, so the setting has to be there before the list
    // is looked at.
    prepare: site => site.post('config', { login_set: [{ sign: 'weixin', status: 1 }] }),
  })
  await row(app, /微信 小鹿/)
  await tap(app, '确认')
  await row(app, /微信 未绑定/)
  await tap(app, '阿远')
  await row(app, /微信 阿远/)
})

test('a link can’t name the address that the account is about to get', async () => {
  // The address in the link must be ignored: with no new contact held in memory, the page gives
  // way to the overview.
  const { app } = await openApp('/user/account/verify?type=email&phone=stranger@example.com', { uid: 1 })
  await app.waitForURL(/user\/account\/account/)
})

test('a link with the code of a WeCom account binds it only when the member says so', async () => {
  const { app, site } = await openApp('/packageA/adminsafe/index?code=wecom1', {
    uid: 1,
    prepare: site => site.post('config', { login_set: [{ sign: 'qy_weixin', status: 1 }] }),
  })
  await tap(app, '取消')
  await app.getByRole('button', { name: /企业微信 未绑定/ }).waitFor()
  // The row alone would not prove that nothing was sent; the empty list of calls does. The code
  // must also be gone from the address, which `kept` includes.
  expect(await site.calls('vyapi/user/weComBindByCode')).toEqual([])
  expect(await kept(app)).not.toContain('wecom1')
})

test('an account is cancelled with a code and the member’s consent', async () => {
  const { app } = await openApp('/user/account/cancellation', { uid: 4 })
  await tap(app, '同意协议')
  await field(app, '验证码').fill(await receiveCode(app))
  await tap(app, '确认注销')
  // The first tap fails for want of consent. The code isn't filled in again, so this refusal must
  // not use it up.
  await says(app, '请先阅读《注销须知》')
  await app.getByRole('checkbox').check()
  await tap(app, '确认注销')
  await app.waitForURL(/pages\/user\/index/)
  expect(await app.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

test('an account that was closed without an answer leaves a guest, who knows it', async () => {
  const { app, site } = await openApp('/user/account/cancellation', { uid: 4 })
  await tap(app, '同意协议')
  await field(app, '验证码').fill(await receiveCode(app))
  await app.getByRole('checkbox').check()
  // The account is closed although the answer is a 500, so the app has to find out for itself and
  // drop the token.
  await site.post('fault', { path: 'vyapi/user/submitCancellation', status: 500, done: true })
  await tap(app, '确认注销')
  await says(app, '账号已注销')
  await app.waitForURL(/pages\/user\/index/)
  expect(await app.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

test('who leaves while the account is being closed is a guest all the same', async () => {
  const { app, site } = await openApp('/user/account/cancellation', { uid: 4 })
  await tap(app, '同意协议')
  await field(app, '验证码').fill(await receiveCode(app))
  await app.getByRole('checkbox').check()
  const path = 'vyapi/user/submitCancellation'
  // The answer is held back for up to a minute, and released by the `answer` call once the member
  // has gone back.
  await site.post('fault', { path, delay: 60_000 })
  await tap(app, '确认注销')
  await app.getByText('请稍候').waitFor()
  await app.goBack()
  await site.post('answer', { path })
  await says(app, '注销成功')
  expect(await app.evaluate(() => localStorage.getItem('token'))).toBeNull()
  // The late success logs the member out, but must not pull them away from the page they went back
  // to.
  expect(app.url()).toContain('/user/account/cancellation')
})

test('an administrator’s link registers a number, with the key and the invite code that it brings', async () => {
  const { app, site } = await openApp('/pages/backstage/backstage?key=desk&code=LT00003', {
    prepare: site => site.post('config', { need_invite: 1, invite_open: 1 }),
  })
  await field(app, '请输入手机号码').fill('13911113333')
  await field(app, '请输入验证码').fill(await receiveCode(app))
  await tap(app, '注 册')
  await app.waitForURL(/recommend-user-guide/)
  // toMatchObject wants the same number of elements in a list, so this also proves that there was
  // exactly one registration. Other fields of the call are free.
  expect(await site.calls('vyapi/user/quickLogin_old')).toMatchObject([
    { register_key: 'desk', invite_code: 'LT00003' },
  ])
})

test.each([
  ['goes on to the page that the partner names', 'member-12', /post-page\?id=1$/, '青柠不酸'],
  ['logs nobody in when it is forged', 'member-13', /pages\/index\/index$/, ''],
])('a link of a partner %s', async (_, user_token, target, name) => {
  // In seconds, not ms: the link is good for another ten minutes.
  const endtimestamp = Math.floor(Date.now() / 1000) + 600
  // The signature is made for member-12 in both cases. With member-13 in the link it no longer
  // fits, and that is the forgery.
  const query = Object.entries({
    user_token,
    endtimestamp,
    token: 'secret-token',
    sign: encipher(`member-12 ${endtimestamp}`),
    redirect: '/packageA/post-page/post-page?id=1',
  }).map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
  const { app } = await openApp(`/pages/auto-login/auto-login?${query.join('&')}`, {
    prepare: site => site.post('config', { website_connect_open: 1 }),
  })
  if (name) await tap(app, '登录')
  await app.waitForURL(target)
  const texts = await kept(app)
  expect(texts).not.toContain('secret-token')
  // With an empty name the second test is true for any text, so `userInfo` alone decides: it must
  // be absent. With a name, both must be found.
  expect(texts.includes('userInfo') && texts.includes(name)).toBe(Boolean(name))
})
