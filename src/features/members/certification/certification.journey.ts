/*
 * Plays applying for a certification in a real browser against the demo site: meeting conditions,
 * filling the form, sending it and seeing the state on other pages. Openings for a given uid start
 * out logged in. Faults posted to the site make an endpoint fail, wait or recover, and the tests
 * then look at what the pages show and, in one case, at how many applications the site received.
 * The order of faults and taps matters, since a fault has to be in place before the tap whose
 * request it should hit.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, goTo, openApp, says, tap, type DemoSite } from '../../../../test/openApp'

/**
 * Finds a condition's row by text anywhere inside it. Playwright looks the row up anew at each
 * use, so a row that was drawn again is found too.
 */
const condition = (app: Page, text: string) => frontPage(app).locator('.condition', { hasText: text })
test('who went off to fulfil a condition comes back to the certification, which has noticed', async () => {
  const { app } = await openApp('/packageC/renzheng/index', { uid: 54 })
  await frontPage(app)
    .getByRole('button', { name: /新人认证/ })
    .click()
  await condition(app, '绑定手机号').getByText('去完成').click()
  await app.getByPlaceholder('手机号').fill('13900000054')
  await tap(app, '获取验证码')
  // The toast ends in the six digits of the code.
  const code = (await says(app, '验证码已发送')).slice(-6)
  await app.getByText('输入手机验证码').waitFor()
  await app.keyboard.type(code)
  await condition(app, '绑定手机号').getByLabel('已完成').waitFor()
  // No finished form lies between this page and the one before it.
  await app.goBack()
  await frontPage(app).getByText('推荐认证类别').waitFor()

  await frontPage(app)
    .getByRole('button', { name: /新人认证/ })
    .click()
  await condition(app, '关注用户数').getByText('去完成').click()
  await frontPage(app).getByRole('article').first().waitFor()
  await goTo(app, '/packageA/ucard/ucard?id=3')
  await tap(app, '关注')
  await condition(app, '关注用户数').getByLabel('已完成').waitFor()
  // Two conditions show as done by now, yet the button stays disabled: meeting single conditions
  // doesn't open the way to apply.
  expect(await frontPage(app).getByRole('button', { name: '立即申请' }).isDisabled()).toBe(true)
})

const applications = (site: DemoSite) => site.calls('commonapi/Certification/entity_post')

test('an application survives "back" and another login, arrives once, and stands so on every page', async () => {
  const { app, site } = await openApp('/packageC/renzheng/index', { uid: 1 })
  const name = frontPage(app).getByLabel('真实姓名')
  await frontPage(app).getByText('企业认证').click()
  await tap(app, '重新申请')
  await app.getByRole('button', { name: '同意', exact: true }).click()
  // The first tap only brought up the question about the agreement, so it takes a second one to
  // reach the form.
  await tap(app, '重新申请')
  await tap(app, '提交')
  await says(app, '真实姓名不能为空')
  await name.fill('林小鹿')
  // The keyboard's return key doesn't send it.
  await name.press('Enter')
  await app.goBack()
  await tap(app, '重新申请')
  await expect.poll(() => name.inputValue()).toBe('林小鹿')

  const path = 'commonapi/Certification/entity_post'
  // A reply can have code 200 and still demand a login. With times: 1 only the first attempt meets
  // it, and the one after the login goes through to the back end.
  const body = { code: 200, msg: 'error', data: { info: '登录已过期', need_login: 1 } }
  await site.post('fault', { path, body, times: 1 })
  await tap(app, '提交')
  await app.waitForURL(/login/)
  await goTo(app, '/user/login-reg/adminlogin')
  await app.getByPlaceholder('手机号/邮箱').fill('13800000001')
  await app.getByPlaceholder('密码').fill('demo1234')
  await frontPage(app)
    .getByText('已阅读并同意')
    .click({ position: { x: 5, y: 5 } })
  await tap(app, '登录')
  await expect.poll(() => name.inputValue()).toBe('林小鹿')

  // The back end takes it, but the answer gets lost.
  await app.route(`**/${path}`, async route => {
    // The fetch hands the request to the back end, and the abort then withholds the answer: the
    // application has arrived, but the page sees a failed connection.
    await route.fetch()
    await route.abort()
  })
  const look = 'commonapi/Certification/cate'
  // The lookup of the status has to fail too, or the app would find the application under review
  // and report success.
  await site.post('fault', { path: look, status: 500 })
  await tap(app, '提交')
  await says(app, '网络繁忙')
  // Given the path alone, the site ends the fault, so the status can be read again after the
  // reload.
  await site.post('fault', { path: look })
  await app.unroute(`**/${path}`)
  // The app has forgotten by now that it has sent anything.
  await app.reload()
  await name.fill('林小鹿')
  // With no record of an earlier attempt, send skips its question and posts at once. The member
  // must still be told of success, as the first application is under review.
  await tap(app, '提交')
  await app.getByText('资料提交成功').waitFor()
  await goTo(app, '/packageC/renzheng/index')
  await frontPage(app)
    .getByRole('button', { name: /企业认证.*审核中/ })
    .click()
  await frontPage(app).getByRole('button', { name: '资料审核中' }).waitFor()
})

test('whoever leaves while an application is on its way sees when it was taken, and sends no other', async () => {
  const { app, site } = await openApp('/packageC/renzheng/detail?id=7', { uid: 1 })
  const apply = async () => {
    await tap(app, '立即申请')
    await tap(app, '提交')
  }
  // A click goes to the middle of an element unless told otherwise; this one stays at the corner,
  // clear of any link further along the line.
  await frontPage(app)
    .getByText('本人已阅读并同意')
    .click({ position: { x: 5, y: 5 } })
  const path = 'commonapi/Certification/entity_post'
  // The delay outlasts the test, so the answer stays away until the site is told to give it.
  await site.post('fault', { path, delay: 60_000, times: 1 })
  // The page doesn't have to ask.
  await site.post('fault', { path: 'commonapi/Certification/cate', status: 500 })
  await apply()
  await app.goBack()
  // The second submission finds underWay set and waits for the same promise instead of sending
  // again.
  await apply()
  await app.goBack()
  await site.post('answer', { path })
  await frontPage(app).getByRole('button', { name: '资料审核中' }).waitFor()
  // Two submissions, one request: without the shared promise there would be two.
  expect(await applications(site)).toHaveLength(1)

  // It is decided while the member is in another app.
  await site.post('fault', { path: 'commonapi/Certification/cate' })
  await site.post('certify', { uid: 1, id: 7, status: 1 })
  // The event stands in for coming back from the other app; it alone must make the page ask for
  // the state.
  await app.evaluate(() => document.dispatchEvent(new Event('visibilitychange')))
  await frontPage(app).getByRole('button', { name: '已认证' }).waitFor()
})

test('who logs out leaves nothing of their certifications on the pages below', async () => {
  const { app } = await openApp('/packageC/renzheng/index', { uid: 1 })
  // The same locator serves the centre and the detail page, because it is resolved against the
  // page in front whenever it is used.
  const state = frontPage(app).getByText('审核中')
  await state.waitFor()
  await frontPage(app).getByText('教师认证').click()
  await state.waitFor()
  await goTo(app, '/packageA/set/set')
  await tap(app, '退出登录')
  await app.getByRole('button', { name: '确定', exact: true }).click()
  await frontPage(app).getByText('登录后可以查看').waitFor()
  await app.goBack()
  await frontPage(app).getByText('教师认证').waitFor()
  // The count is taken once, without waiting. It means something only because the line before has
  // made sure that the page shows its content.
  expect(await state.count()).toBe(0)
})
