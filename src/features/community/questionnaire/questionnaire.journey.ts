/*
 * Drives the questionnaire form in a browser, from first answers to correction and deletion. Each
 * test opens the app on a site of its own, which can be told to fail a request and gives back the
 * calls it received. The screen shows what the member sees, and the recorded `answer` texts,
 * parsed from JSON, show what was really sent.
 */
import { expect, test } from 'vitest'
import { doubleTap, frontPage, openApp, says, tap } from '../../../../test/openApp'

test('a questionnaire is filled in half, found again, sent once, changed and deleted; its post knows', async () => {
  const { app, site } = await openApp('/packageA/post-page/post-page?id=15', { uid: 1 })
  const button = (name: string) => frontPage(app).getByRole('button', { name, exact: true })
  await button('填写问卷').click()
  await app.getByLabel('夜跑').check()
  await app.getByRole('textbox').fill('希望有热水')
  // A later tap takes back what may be left out; a double one doesn't.
  for (const choice of [app.getByLabel('都不喜欢'), app.getByLabel('4颗')]) {
    // The double tap must leave the choice ticked, and only the separate tap after it may clear
    // it. Both questions thus end without an answer and are left out of the first submission.
    await doubleTap(app, choice)
    expect(await choice.isChecked()).toBe(true)
    await tap(app, choice)
    await expect.poll(() => choice.isChecked()).toBe(false)
  }
  await button('确认提交').click()
  await says(app, '您有必选题未填写')
  // `boundingBox` gives null for an element that isn't visible, so a numeric `y` shows that the
  // unanswered question is on the page.
  await expect
    .poll(() => app.getByText('哪些时间你有空').boundingBox())
    .toMatchObject({ y: expect.any(Number) })

  // Nothing has been sent yet, so the tick can only come from the answers kept on the phone.
  await app.reload()
  await expect.poll(() => app.getByLabel('夜跑').isChecked()).toBe(true)
  await app.getByLabel('周六白天').check()
  await app.getByLabel('周日白天').check()
  await app.getByLabel('匿名提交').check()
  const path = 'vyapi/question/answerProblem'
  // Only the first attempt fails, so the form has to stay usable for the second. The double tap
  // there may send just one more request, which the count of three below proves.
  await site.post('fault', { path, status: 502, times: 1 })
  await button('确认提交').click()
  await says(app, '网络繁忙')
  await doubleTap(app, button('确认提交'))
  await app.getByText('我的提交结果').waitFor()
  await app.getByText('希望有热水').waitFor()

  // What is given up doesn't stand in the next correction.
  await tap(app, button('编辑'))
  await app.getByLabel('周日白天').uncheck()
  await tap(app, '取消')
  await tap(app, '放弃')
  await tap(app, button('编辑'))
  // Giving up dropped the kept changes, so the form starts again from what was stored, with this
  // option ticked.
  await expect.poll(() => app.getByLabel('周日白天').isChecked()).toBe(true)
  await app.getByLabel('周六白天').uncheck()
  await expect.poll(() => app.getByLabel('匿名提交').isChecked()).toBe(true)
  await button('确认提交').click()
  await app.getByText('我的提交结果').waitFor()
  const answers = (await site.calls<{ answer: string }>(path)).map(({ answer }) => JSON.parse(answer))
  // The failed attempt, the repeated one and the correction.
  expect(answers).toHaveLength(3)
  // An edit replaces the whole submission, so questions without an answer go along as ''. Of the
  // two ticked days only '2' is left, and the text returns in the array it was stored in.
  expect(answers[2]).toEqual([
    { pid: 3011, answer: 1 },
    { pid: 3012, answer: ['2'] },
    { pid: 3013, answer: '' },
    { pid: 3014, answer: '' },
    { pid: 3015, answer: ['希望有热水'] },
  ])

  await app.goBack()
  await button('查看结果').click()
  await button('删除').click()
  await tap(app, '确定')
  await button('填写问卷').waitFor()
  await app.goBack()
  // This searches the whole document and not just the front page, so no covered page may keep the
  // old button either.
  expect(await app.getByRole('button', { name: '查看结果' }).count()).toBe(0)
})

test('whoever has ticked an option that the author changes meanwhile hears it, and sends nothing else', async () => {
  const { app, site } = await openApp('/packageB/question/questionnaire?id=301', { uid: 1 })
  await app.getByLabel('夜跑').check()
  await app.getByLabel('周六白天').check()
  // The form has already read the options in their first order. From here on each request for the
  // questions gets the first one's options reversed, so a stored place would mean another option.
  await app.route('**/vyapi/question/getProblemList', async route => {
    const response = await route.fetch()
    const answer = (await response.json()) as { data: { data: { option: unknown[] }[] } }
    answer.data.data[0]?.option.reverse()
    await route.fulfill({ response, json: answer })
  })
  const changed = '问卷有修改，请核对后再提交'
  await tap(app, '确认提交')
  await says(app, changed)
  await expect.poll(() => app.getByLabel('夜跑').isChecked()).toBe(false)
  // Only the question that differs from how it was read loses its answer; the other tick stays.
  expect(await app.getByLabel('周六白天').isChecked()).toBe(true)

  // The same with answers that the phone has kept.
  await app.getByLabel('夜跑').check()
  // The new tick was read with the reversed options. Going back to the real order is therefore a
  // change again, found this time when the kept answers are opened after the reload.
  await app.unroute('**/vyapi/question/getProblemList')
  await app.reload()
  await says(app, changed)
  await app.getByLabel('夜跑').check()
  await tap(app, '确认提交')
  await app.getByText('我的提交结果').waitFor()
  const [sent, ...more] = await site.calls<{ answer: string }>('vyapi/question/answerProblem')
  // The first tap on submit was stopped before anything was sent, so the site knows a single call.
  expect(more).toEqual([])
  expect(JSON.parse(sent?.answer ?? '')).toContainEqual({ pid: 3011, answer: 1 })
})

test('an older form takes no answer back, and asks nobody about a name that they could never hide', async () => {
  const form = '/packageB/question/questionnaire?id=304&edit=1'
  const { app, site } = await openApp(form, { uid: 1 })
  // Both forms are opened on the same site before either is sent, so `app` holds answers that are
  // out of date once `other` has saved.
  const { app: other } = await openApp(form, { uid: 1, on: site })
  await app.getByLabel('古道').check()
  await other.getByLabel('急救包').check()
  // The order matters: `other` saves first, and `app` must then keep that change.
  for (const phone of [other, app]) {
    await phone.getByText('提交后会显示你的名字').waitFor()
    await tap(phone, '确认提交')
    await says(phone, '修改成功')
  }
  const [, last] = await site.calls<{ answer: string }>('vyapi/question/answerProblem')
  // `app` changed only 3041. The tick from `other` survives in 3042, which goes back as the stored
  // text '1,2,3' and not as an array.
  expect(JSON.parse(last?.answer ?? '')).toEqual(
    expect.arrayContaining([
      { pid: 3041, answer: 3 },
      { pid: 3042, answer: '1,2,3' },
    ]),
  )
})
