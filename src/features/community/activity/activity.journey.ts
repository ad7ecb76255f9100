import { expect, test } from 'vitest'
import { knownEvents } from '../../../../demo/seed/known'
import { enterPassword, frontPage, goTo, openApp, says, tap } from '../../../../test/openApp'

test('who enrols is let in once, though an answer gets lost on either phone', async () => {
  const { app, site } = await openApp(`/packageC/activity/apply?id=${knownEvents.own}`, { uid: 31 })
  const top = frontPage(app)
  await top.getByRole('textbox', { name: '姓名' }).fill('满满')
  await top.getByRole('textbox', { name: '手机号码' }).fill('13800000009')
  await site.post('fault', { path: 'vyapi/event/enroll', status: 500, done: true, times: 1 })
  await top.getByRole('button', { name: '提交' }).tap()
  await app.getByText('查看报名凭证').last().tap()
  const code = await top.locator('output').innerText()

  const { app: door } = await openApp('/packageC/activity/verification', { uid: 1, on: site })
  const atDoor = frontPage(door)
  const enter = async () => {
    await atDoor.getByRole('textbox', { name: '兑换码' }).fill(code)
    await atDoor.getByRole('button', { name: '提交' }).tap()
  }
  await enter()
  await atDoor.getByText('满满').waitFor()
  await site.post('fault', { path: 'vyapi/event/sure_check_code', status: 500, done: true, times: 1 })
  await atDoor.getByRole('button', { name: '确认核销' }).tap()
  await atDoor.getByRole('button', { name: '已核销' }).waitFor()
  await app.reload()
  await top.getByText('已核销').waitFor()
})

test('an enrolment that takes points doesn’t go out again while it is on its way', async () => {
  const path = 'vyapi/event/enroll'
  const form = `/packageC/activity/apply?id=${knownEvents.points}`
  const { app, site } = await openApp(form, { uid: 1 })
  await site.post('fault', { path, delay: 60_000 })
  await tap(app, frontPage(app).getByRole('button', { name: '提交' }))
  await expect.poll(() => site.calls(path)).toHaveLength(1)
  await goTo(app, `${form}&name=`)
  await tap(app, frontPage(app).getByRole('button', { name: '提交' }))
  await app.getByText('上次提交还没有结果').waitFor()
  await site.post('answer', { path })
  await frontPage(app).getByText('查看报名凭证').waitFor()
  expect(await site.calls(path)).toHaveLength(1)
})

test('a ticket that nobody has looked at yet is there without a network', async () => {
  const { app, site } = await openApp('/pages/user/index', { uid: 1 })
  const top = frontPage(app)
  await top.getByText('我的活动').tap()
  const wanted = top.getByRole('article').filter({ hasText: '环湖骑行' }).first()
  await wanted.waitFor()
  // Tickets are fetched one after the other, and this is one of the first.
  await expect.poll(async () => (await site.calls('vyapi/event/get_check_code')).length).toBeGreaterThan(5)
  await app.goBack()
  await app.context().setOffline(true)
  await tap(app, top.getByText('我的活动'))
  await tap(app, wanted.getByRole('button', { name: '查看报名凭证' }))
  await top.locator('output').waitFor()
})

test('a fee that points have made smaller is paid, and the member is enrolled', async () => {
  const { app, site } = await openApp(`/packageC/activity/apply?id=${knownEvents.deduction}`, { uid: 12 })
  const top = frontPage(app)
  await top.getByRole('textbox', { name: '姓名' }).fill('满满')
  await top.getByRole('textbox', { name: '手机号码' }).fill('13800000009')
  const refusal = { code: 200, msg: '名额已满', data: { info: '名额已满' } }
  await site.post('fault', { path: 'vyapi/event/enroll', body: refusal, times: 2 })
  await top.getByRole('button', { name: '提交' }).tap()
  await says(app, '名额已满')
  // This time it arrives, but the answer is for a second one, which the browser has sent by itself.
  await site.post('fault', { path: 'vyapi/event/enroll', refuse: '页面已过期，请重试', done: true, times: 1 })
  await tap(app, top.getByRole('button', { name: '提交' }))
  await top.getByText('￥8.90').first().waitFor()
  await top.getByRole('radio', { name: /余额/ }).tap()
  await top.getByRole('button', { name: '确认支付' }).tap()
  await enterPassword(app)
  await top.getByText('查看报名').waitFor()
  const ticket = `#/packageC/activity/apply_certificate?id=${knownEvents.deduction}`
  await app.goto(app.url().replace(/#.*/, ticket))
  await top.locator('output').waitFor()
})
