/*
 * Walks through the ways into an account in a real browser against the demo site: by code, by
 * password, by registration, after a forgotten password and with several windows open. Tests start
 * from openApp or from open, which also gathers console messages and visited addresses until
 * expectKept searches them for secrets. receiveCode needs the number filled in beforehand, solves
 * the puzzle through slide and returns the code for the test to type. Faults posted to the site
 * make an answer fail, come late or get lost, and must be set before the tap that sends the
 * request.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import {
  doubleTap,
  frontPage,
  logInByPassword,
  openApp,
  type OpenOptions,
  says,
  tap,
} from '../../../../test/openApp'

const home = '/pages/index/index'
const post = '/packageA/post-page/post-page?id=1'
const phoneLogin = '/user/login-reg/ophonelogin'
const passwordLogin = '/user/login-reg/adminlogin'

/**
 * Unless exact is set, part of a placeholder is enough: 手机号 also finds 手机号/邮箱, and 密码 would find
 * 新密码 too.
 */
const type = (app: Page, field: string, text: string, exact = false) =>
  app.getByPlaceholder(field, { exact }).fill(text)
/**
 * Clicks near the corner, since the middle of the line may hold a link to an agreement, which
 * would open instead of setting the tick.
 */
const agree = (app: Page) => app.getByText('已阅读并同意').click({ position: { x: 5, y: 5 } })

/** Moves the piece to its gap, or misses it by some px. */
async function slide(app: Page, miss = 0) {
  // Measures where a part stands in the window; one that isn't drawn counts as standing at 0, 0.
  const place = async (part: string) => {
    const { x = 0, y = 0 } = (await app.locator(part).boundingBox()) ?? {}
    return { x, y }
  }
  // Hovering waits until the handle is visible and has stopped moving. Measured earlier, the
  // places could be wrong by the time of the drag.
  await app.locator('.handle').hover()
  const [handle, piece, gap] = [await place('.handle'), await place('.piece'), await place('.gap')]
  await app.mouse.move(handle.x + 10, handle.y + 10)
  await app.mouse.down()
  // The piece travels as far as the pointer does. With the handle and the piece at 20 and the gap
  // at 150, the pointer goes from 30 to 160; a miss of 8 takes it to 168.
  await app.mouse.move(handle.x + 10 + gap.x - piece.x + miss, handle.y + 10, { steps: 5 })
  await app.mouse.up()
}

/** There is no phone to receive the code: the demo site tells it in the toast. */
async function receiveCode(app: Page) {
  await tap(app, '获取验证码')
  await slide(app)
  return (await says(app, '验证码已发送')).slice(-6)
}

/** Opens the app and listens to what it leaves behind. */
async function open(route: string, options?: OpenOptions) {
  const { app, site } = await openApp(route, options)
  // Filled by the listeners for as long as the app is open, so expectKept also sees messages and
  // addresses from pages left long ago.
  const left: string[] = []
  app.on('console', message => left.push(message.text()))
  app.on('framenavigated', frame => left.push(frame.url()))
  return {
    app,
    site,
    /** Addresses, messages and storage never show a secret; the back end reads only the code as it was typed. */
    async expectKept(secrets: string[], code?: string) {
      // Storage is read only at this moment, unlike the messages, so call this once the flow has
      // come to its end.
      left.push(
        await app.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }, history.state])),
      )
      for (const secret of code ? [...secrets, code] : secrets) expect(left.join('\n')).not.toContain(secret)
      // An empty query returns the calls to all endpoints. Numbers and passwords must not stand in
      // them as they were typed.
      const calls = JSON.stringify(await site.post('calls', {}))
      for (const secret of secrets) expect(calls).not.toContain(secret)
    },
  }
}

test('an expired login: a new one with a code leads back, and "back" to no login page', async () => {
  // Storage holds JSON, hence the inner quotes around a token that the site doesn't know.
  const { app, site, expectKept } = await open(post, { uid: 1, storage: { token: '"gone"' } })
  await app.waitForURL(/ophonelogin/)
  // The country code and the dashes are dropped on the way: further down the field holds the bare
  // eleven digits.
  await type(app, '手机号', '+86 138-0000-0001')
  await tap(app, '获取验证码')
  await says(app, '请先勾选同意用户协议')
  await agree(app)

  await tap(app, '获取验证码')
  // Eight px beside the gap is a miss. "Back" then closes the puzzle, and no code may have been
  // asked for.
  await slide(app, 8)
  await app.goBack()
  expect(await site.calls('vyapi/user/quickVerify')).toHaveLength(0)
  const code = await receiveCode(app)
  // While the countdown runs, its button sends nothing and tells the member to wait.
  await app.getByRole('button', { name: /^\d+秒$/ }).click()
  await says(app, '后再试')

  await type(app, '验证码', '1')
  await tap(app, '登录')
  await says(app, '验证码错误')
  expect(await app.getByPlaceholder('手机号').inputValue()).toBe('13800000001')
  await type(app, '验证码', code)
  await doubleTap(app, '登录')
  await says(app, '登录成功')

  await app.waitForURL(`**${post}`)
  await expectKept(['13800000001'], code)
  // One call for the wrong code and one for the right one: the double tap must not add a third.
  expect(await site.calls('vyapi/User/quickCheckVerify')).toHaveLength(2)
  await app.goBack()
  await app.waitForURL(`**${home}`)
})

test.each([
  ['a reload', (app: Page) => app.reload()],
  ['“back”', (app: Page) => app.goBack()],
])('a login holds once it is told: %s leads to where it began', async (_, leave) => {
  const { app } = await open(post)
  await app.getByText('登录社区参与互动').click()
  await logInByPassword(app, 5)
  // The test leaves as soon as the toast shows, possibly before the app has led back by itself.
  await says(app, '登录成功')
  await leave(app)
  await app.getByText('友善的评论是交流的起点').waitFor()
  expect(app.url()).toContain(post)
})

test('a new number is registered on the spot, and comes back to what it was reading', async () => {
  const { app, site, expectKept } = await open(post)
  await app.getByText('登录社区参与互动').click()
  await type(app, '手机号', '13912345678')
  await agree(app)
  const code = await receiveCode(app)
  await type(app, '验证码', code)
  // The check of the code fails once. The code stays in its field, so the next tap can use it
  // again.
  await site.post('fault', { path: 'vyapi/User/quickCheckVerify', status: 500, times: 1 })
  await app.getByPlaceholder('验证码').press('Enter')
  await says(app, '验证码可能已失效')
  await tap(app, '登录')
  await tap(app, '跳过')
  await app.waitForURL(`**${post}`)
  await expectKept(['13912345678'], code)
  // The array has to match in length too, so this also proves that the number was registered just
  // once.
  expect(await site.calls('vyapi/User/quickRegister')).toMatchObject([
    { platform: 'h5', type: 'mobile', invite_code: '', verify: code },
  ])
})

test('a code that was used up without an answer leads back to where a new one is sent', async () => {
  const { app, site } = await open(phoneLogin, { prepare: site => site.post('config', { is_invite: 1 }) })
  await type(app, '手机号', '13912345678')
  await agree(app)
  await type(app, '验证码', await receiveCode(app))
  await app.getByPlaceholder('验证码').press('Enter')
  // With done the site carries out the registration although it answers with an error, so the code
  // is spent and trying again can't succeed.
  await site.post('fault', { path: 'vyapi/User/quickRegister', status: 500, done: true, times: 1 })
  await tap(app, '跳过')
  await says(app, '账号可能已注册')
  await tap(app, '跳过')
  await app.waitForURL(`**${phoneLogin}`)
})

test('a guest who likes a post logs in with a password, after a wrong one and a lost connection', async () => {
  const { app, site, expectKept } = await open(home)
  // Where the card stands doesn't matter here.
  await app.locator('[aria-pressed]').first().dispatchEvent('click')
  await type(app, '手机号', '13800000012')
  await tap(app, '账号密码登录')
  await type(app, '密码', 'wrong123')
  await tap(app, '登录')
  // The tick was never set, so the app asks for consent first and logs in with the same tap.
  await tap(app, '同意并登录')
  await says(app, '账号或密码错误')

  await type(app, '密码', 'demo1234')
  await site.post('fault', { path: 'vyapi/user/passwordLogin', status: 502, times: 1 })
  await tap(app, '登录')
  await says(app, '网络繁忙')
  // A lost connection must not cost the member what they typed, so the next tap needs no new
  // input.
  expect(await app.getByPlaceholder('密码').inputValue()).toBe('demo1234')

  await tap(app, '登录')
  await app.waitForURL(`**${home}`)
  await expectKept(['13800000012', 'demo1234'])
  // Nobody stays there for long.
  const passed = app.waitForURL(/ophonelogin|adminlogin/)
  // The wait for the login page began before this step; begun afterwards, it could miss a page
  // that shows only for a moment.
  await app.goForward()
  await passed
  await app.waitForURL(`**${home}`)
})

test('a login that was given up leaves the guest where they are; tick and countdown outlast the way to log in', async () => {
  const { app, site } = await open(post)
  await app.getByText('登录社区参与互动～').click()
  // Twelve digits are typed and the field keeps the first eleven, so the final 2 is lost.
  await type(app, '手机号', '138800000012')
  expect(await app.getByPlaceholder('手机号').inputValue()).toBe('13880000001')
  await type(app, '手机号', '13800000012')
  await agree(app)
  await receiveCode(app)
  await tap(app, '账号密码登录')
  await type(app, '密码', 'demo1234')
  expect(await app.getByRole('checkbox').isChecked()).toBe(true)
  await tap(app, '验证码登录')
  // The seconds still run after a visit to the password page; a fresh start would let the member
  // ask for another code at once.
  await app.getByRole('button', { name: /^\d+秒$/ }).waitFor()
  await tap(app, '账号密码登录')
  await type(app, '密码', 'demo1234')

  await site.post('fault', { path: 'vyapi/user/passwordLogin', delay: 60_000 })
  // Listening starts before the tap so that the answer can't slip by unnoticed.
  const answered = app.waitForResponse(/passwordLogin/)
  await tap(app, '登录')
  await tap(app, '关闭')
  await app.waitForURL(`**${post}`)
  await site.post('answer', { path: 'vyapi/user/passwordLogin' })
  await answered
  // Nothing marks a login that rightly doesn't happen, so the test allows a late one two seconds
  // to show itself.
  await app.waitForTimeout(2000)
  expect(app.url()).toContain(post)
  expect(await app.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

test('a forgotten password is set anew with a code, and logs in', async () => {
  // An old address, where only other services' accounts had a button.
  const { app, expectKept } = await open('/user/login-reg/thirdlogin')
  await tap(app, '账号密码登录')
  await tap(app, '忘记密码?')
  await type(app, '手机号', '13800000012', true)
  // Five characters, one short of the six that the form demands.
  await type(app, '新密码', 'short')
  const code = await receiveCode(app)
  await type(app, '验证码', code)
  await tap(app, '提交')
  await says(app, '密码不能少于6位')
  await type(app, '新密码', 'secret99')
  // Only the password is typed anew: the refusal has neither emptied the code's field nor used up
  // the code.
  await tap(app, '提交')
  await tap(app, '去登录')
  const field = app.getByPlaceholder('密码', { exact: true })
  // The question that closes takes the focus along for a moment.
  await expect.poll(() => field.fill('secret99').then(() => field.inputValue())).toBe('secret99')
  await tap(app, '登录')
  await tap(app, '同意并登录')
  await app.waitForURL(`**${home}`)
  await expectKept(['13800000012', 'secret99'], code)
})

test('an invited member registers with an address; what was typed survives the way back', async () => {
  const { app, site, expectKept } = await open(passwordLogin, {
    prepare: site => site.post('config', { is_invite: 1, invite_open: 1, need_invite: 1, recommend_at: 0 }),
  })
  await agree(app)
  await tap(app, '注册账号')
  // With this config the invite code is compulsory; with is_invite alone, as in an earlier test,
  // the step can be skipped.
  expect(await app.getByRole('button', { name: '跳过' }).count()).toBe(0)
  await type(app, '请输入邀请码', 'LT99999')
  // The message comes from typing alone, before any button is tapped.
  await says(app, '该邀请码无效')
  expect(await app.getByRole('button', { name: '确认邀请码' }).isDisabled()).toBe(true)
  await type(app, '请输入邀请码', 'LT00003')
  await tap(app, '确认邀请码')

  await tap(app, '邮箱注册')
  await type(app, '邮箱', 'neu@example.com', true)
  await type(app, '密码（6位以上数字和字母）', 'secret99')
  await tap(app, '获取验证码')
  // No puzzle comes up for an e-mail address, so receiveCode, which would try to slide one, can't
  // be used here.
  const code = (await says(app, '验证码已发送')).slice(-6)
  await type(app, '验证码', code)
  await app.goBack()
  await tap(app, '确认邀请码')
  // The page that was left is still on its way out.
  await expect.poll(() => app.getByRole('button', { name: '手机注册' }).count()).toBe(1)
  // Nothing is typed again after the way back: the registration succeeds only if address, password
  // and code were all kept.
  await tap(app, '注册')
  await app.waitForURL('**/pages/user/index')
  await expectKept(['neu@example.com', 'secret99'], code)
  expect(await site.calls('vyapi/User/quickRegister')).toMatchObject([
    { type: 'email', invite_code: 'LT00003', verify: code },
  ])
})

test('each window goes back to where its own login began', async () => {
  const { app } = await openApp(post)
  // A page of the same context shares localStorage with the first, and so the login, but has a
  // sessionStorage of its own.
  const other = await app.context().newPage()
  await other.goto(app.url().replace(post, '/packageA/post-page/post-page?id=5'))
  for (const window of [app, other]) {
    await window.getByText('登录社区参与互动').click()
    await window.getByText('账号密码登录').waitFor()
  }
  // Only the first window logs in; the other has to notice and return to its own post, number 5,
  // without a tap.
  await logInByPassword(app)
  await frontPage(app).getByRole('heading', { name: '在洱海边住了四年' }).waitFor()
  await frontPage(other).getByText('友善的评论是交流的起点').waitFor()
})

test.each([
  [12, '大家都在搜'],
  [1, '那我定两个闹钟'],
])('a second window, in which member 1 had a chat open, shows member %i “%s”', async (uid, shown) => {
  const { app } = await openApp('/packageA/set/set', { uid: 1 })
  const other = await app.context().newPage()
  await other.goto(app.url().replace('/packageA/set/set', '/packageA/im/chat?id=70003&uid=3'))
  await other.getByText('那我定两个闹钟').first().waitFor()
  await tap(app, '退出登录')
  await tap(app, '确定')
  await other.getByText('账号密码登录').waitFor()
  // The address list needs a login, so going there brings up the login page in the first window.
  await app.evaluate(() => (location.hash = '/packageB/address/address'))
  await app.getByText('账号密码登录').waitFor()
  await logInByPassword(app, uid)
  // Member 1 gets the open chat back, while member 12 must not land in a chat that belongs to
  // somebody else.
  await frontPage(other).getByText(shown).first().waitFor()
})

test('who logs in after somebody else finds nothing of theirs', async () => {
  const { app } = await open(passwordLogin, { uid: 1 })
  const inviteCode = () => app.evaluate(() => localStorage.getItem('inviteCode'))
  // Until the first member's code is stored, there is nothing that could be left over, and the
  // check at the end would prove little.
  await expect.poll(inviteCode).toBe('"LT00001"')
  await type(app, '手机号', '13800000012')
  await type(app, '密码', 'demo1234')
  await agree(app)
  await tap(app, '登录')
  await app.waitForURL(`**${home}`)
  await expect.poll(inviteCode).toBe('"LT0000C"')
})

test('the site chooses how members log in', async () => {
  const { app } = await open(phoneLogin, {
    prepare: site => site.post('config', { login_set: [{ sign: 'email', status: 1, is_register: 0 }] }),
  })
  // The address is that of the phone login, but with e-mail as the only way allowed, its field
  // appears there instead.
  await app.getByPlaceholder('邮箱').waitFor()
  expect(await app.getByRole('button', { name: /验证码登录|注册账号/ }).count()).toBe(0)

  const closed = await open(phoneLogin, { prepare: site => site.post('config', { login_set: [] }) })
  await expect.poll(() => closed.app.getByRole('textbox').count()).toBe(0)
})

test('an agreement opens from the login and leads back to what was typed', async () => {
  const { app } = await open(phoneLogin)
  await type(app, '手机号', '138')
  await tap(app, '《隐私协议》')
  await app.getByRole('heading', { name: '隐私政策' }).waitFor()
  await app.getByText('我们收集什么').waitFor()
  await tap(app, '返回')
  expect(await app.getByPlaceholder('手机号').inputValue()).toBe('138')
  // Reading an agreement doesn't count as accepting it, so the tick is still missing.
  expect(await app.getByRole('checkbox').isChecked()).toBe(false)
})
