/*
 * Plays whole visits to the questionnaire editor in the running app against a demo site, and then
 * looks at the calls that the site has received. The tests cover writing and publishing in three
 * steps, editing a published questionnaire, and leaving while an answer is outstanding. Faults are
 * set up before the tap that runs into them and lifted afterwards, so the order of the steps
 * matters.
 */
import { expect, test } from 'vitest'
import { knownPosts } from '../../../../../demo/seed/known'
import { frontPage, goTo, openApp, says, tap } from '../../../../../test/openApp'

test('a questionnaire is one piece of writing over all its steps', async () => {
  const { app, site } = await openApp('/packageE/publish/questionnaire/questionnaire', { uid: 1 })
  const page = frontPage(app)
  const sent = (call: string) => site.calls(`vyapi/question/${call}`)
  const title = page.getByPlaceholder('请输入标题')

  await title.fill('周末去哪儿')
  await page.getByPlaceholder('请输入描述').fill('一起定')
  await tap(app, '户外徒步')
  await tap(app, '下一步')
  await page.getByText('暂无题目').waitFor()

  // A question that was left half-way is found again, and the back end takes it once though its answer got lost.
  await tap(app, '选择题')
  await page.getByPlaceholder('请输入题目').fill('哪天有空？')
  await page.getByPlaceholder('选项1').fill('周六')
  await app.goBack()
  await tap(app, '选择题')
  await page.getByPlaceholder('选项2').fill('周日')
  // The request is passed on and only its answer is dropped: the site stores the question while
  // the page sees a failure.
  await app.route('**/addProblem', async route => {
    await route.fetch()
    await route.abort()
  })
  await tap(app, '确认')
  await page.getByText('【单选】哪天有空？').waitFor()
  await app.unroute('**/addProblem')
  // One article means that the question was neither lost nor stored twice.
  expect(await page.getByRole('article').count()).toBe(1)

  // A second question with the same title, which never arrived, isn't taken for the first.
  await tap(app, '选择题')
  await page.getByPlaceholder('请输入题目').fill('哪天有空？')
  await page.getByPlaceholder('选项1').fill('上午')
  await page.getByPlaceholder('选项2').fill('下午')
  // Aborted without a fetch, so this time nothing reaches the site.
  await app.route('**/addProblem', route => route.abort())
  await tap(app, '确认')
  await says(app, '网络繁忙')
  await app.unroute('**/addProblem')
  // The form is still filled in after the failure, so confirming again is enough to send it.
  await tap(app, '确认')
  await expect.poll(() => page.getByRole('article').count()).toBe(2)

  await tap(app, '下一步')
  await tap(app, page.getByRole('button', { name: /^访问权限/ }))
  await tap(app, '版块成员')
  await page.getByRole('button', { name: /^访问权限 版块成员/ }).waitFor()

  // "back" goes a step back, and what is corrected there reaches the back end.
  await app.goBack()
  await page.getByText('【单选】').first().waitFor()
  await app.goBack()
  await title.fill('周末去哪儿走走')
  // The page is reloaded before 下一步 is tapped, so the corrected title has to survive on the phone.
  await app.reload()
  await expect.poll(() => title.inputValue()).toBe('周末去哪儿走走')
  await tap(app, '下一步')
  await page.getByText('【单选】').first().waitFor()
  await tap(app, '下一步')
  await tap(app, '发布')
  await page.getByRole('article').filter({ hasText: '周末去哪儿走走' }).waitFor()

  // The first step was completed twice, with the old title and with the corrected one. The second
  // call must carry the id, or it would create another questionnaire.
  const [first, second, ...more] = await sent('addQuestionnaire')
  expect(more).toEqual([])
  expect(first).not.toHaveProperty('id')
  expect(second).toMatchObject({ title: '周末去哪儿走走', fid: 1, id: expect.any(Number) })
  // 3 is what the choice 版块成员 is sent as. The id ties the settings to the questionnaire that was
  // stored in the first step.
  expect(await sent('setQuestionnaire')).toMatchObject([{ id: second?.id, power_choose: 3 }])

  // After "forward" the member edits the published questionnaire, with its forum and its readers.
  await app.goForward()
  await page.getByRole('heading', { name: '编辑问卷' }).waitFor()
  await tap(app, '下一步')
  await page.getByRole('button', { name: /^访问权限 版块成员/ }).waitFor()
})

// Records don't name the departments and members who may answer, so the editor can't show them. It
// offers 保持原设置 instead and must not overwrite what it doesn't know.
test('an edited questionnaire stays limited to those whom it names', async () => {
  const { app, site } = await openApp(
    `/packageA/post-page/post-page?id=${knownPosts.ownLimitedQuestionnaire}`,
    {
      uid: 1,
    },
  )
  const page = frontPage(app)
  await page.getByRole('button', { name: '更多操作' }).first().click()
  await app.getByText('编辑', { exact: true }).click()
  await page.getByPlaceholder('请输入标题').fill('带什么装备？')
  await page.getByRole('button', { name: '下一步' }).click()
  const answerers = page.getByRole('button', { name: /^访问权限 保持原设置/ })
  await answerers.waitFor()
  // Everybody reads the new title by now: "back" finds nothing unsent.
  await app.goBack()
  await expect.poll(() => page.getByPlaceholder('请输入标题').inputValue()).toBe('带什么装备？')
  expect(await page.getByText('未发布的修改').count()).toBe(0)
  await tap(app, '下一步')
  await answerers.waitFor()
  await page.getByRole('button', { name: '发布', exact: true }).click()
  await says(app, '修改成功')
  const changes = await site.calls('vyapi/question/setQuestionnaire')
  expect(changes).toHaveLength(1)
  // The field has to be absent, not empty: an empty one is sent when everybody may answer.
  expect(changes[0]).not.toHaveProperty('answer_department_power')
})

// Publishing is held up on purpose, so that the member can leave and open a new questionnaire
// while the old one is still being sent.
test('whoever leaves a questionnaire on its way begins the next one anew', async () => {
  const { app, site } = await openApp('/pages/index/index', { uid: 1 })
  const page = frontPage(app)
  const title = page.getByPlaceholder('请输入标题')
  await goTo(app, '/packageE/publish/questionnaire/questionnaire')
  await title.fill('周末去哪儿')
  await page.getByPlaceholder('请输入描述').fill('一起定')
  await tap(app, '户外徒步')
  await tap(app, '下一步')
  await tap(app, '选择题')
  await page.getByPlaceholder('请输入题目').fill('哪天有空？')
  await page.getByPlaceholder('选项1').fill('周六')
  await page.getByPlaceholder('选项2').fill('周日')
  await tap(app, '确认')
  await tap(app, '下一步')
  const path = 'vyapi/question/setQuestionnaire'
  // Holds the answer back for up to a minute; the "answer" post further down releases it earlier.
  await site.post('fault', { path, delay: 60_000 })
  await tap(app, '发布')
  // Waits until the request has arrived. Going back sooner could leave before anything was sent.
  await expect.poll(() => site.calls(path)).toHaveLength(1)
  await app.goBack()
  await expect.poll(() => app.url()).toContain('pages/index')
  await goTo(app, '/packageE/publish/questionnaire/questionnaire')
  await title.waitFor()
  // The new form is empty although the first questionnaire has no answer yet.
  expect(await title.inputValue()).toBe('')
  await site.post('answer', { path })
  // The late success is still told, though the member is on another form by now.
  await says(app, '发布成功')
})

test('a questionnaire that was saved as a draft leaves nothing to the next one', async () => {
  const { app, site } = await openApp('/pages/index/index', { uid: 1 })
  const page = frontPage(app)
  const title = page.getByPlaceholder('请输入标题')
  const begin = async (text: string) => {
    await goTo(app, '/packageE/publish/questionnaire/questionnaire')
    await title.fill(text)
    await page.getByPlaceholder('请输入描述').fill('一起定')
    await tap(app, '户外徒步')
  }
  // The editor is left before it is known how the back end has stored the draft.
  const path = 'vyapi/com/user_draft_detail'
  // Delays the draft's details, so that the second questionnaire is begun while the first is still
  // being saved.
  await site.post('fault', { path, delay: 60_000 })
  await begin('周末去哪儿')
  await app.goBack()
  await tap(app, '保存')
  await expect.poll(() => app.url()).toContain('pages/index')
  await begin('下周吃什么')
  // Released only after the second form is filled in: a late answer must not put the draft's id
  // into the new writing.
  await site.post('answer', { path })
  await tap(app, '下一步')
  await page.getByText('暂无题目').waitFor()
  // The first call belongs to the earlier questionnaire and is skipped.
  const [, next] = await site.calls('vyapi/question/addQuestionnaire')
  expect(next).toMatchObject({ title: '下周吃什么' })
  // With an id the second questionnaire would replace the stored draft.
  expect(next).not.toHaveProperty('id')
})
