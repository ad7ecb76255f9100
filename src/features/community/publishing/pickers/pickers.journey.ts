/*
 * Walks through the pickers for goods, people, forums and classes in the running app, from the
 * page that opens them back to that page. What the member sees is checked on the way, and the
 * calls recorded by the site show what was finally sent. Faults set on the site hold back or
 * refuse single answers, to test what happens between two taps.
 */
import { expect, test } from 'vitest'
import { frontPage, openApp, says } from '../../../../../test/openApp'

test('a writing picks from all goods up to its limit, and has them when the member is back', async () => {
  const { app } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const page = () => frontPage(app)
  await page().getByRole('button', { name: '更多', exact: true }).first().click()
  await page().getByRole('button', { name: '商城商品' }).click()
  await page().getByRole('button', { name: '点击搜索商品' }).click()
  await page().getByRole('searchbox').press('Enter')
  // Four names for three places: the fourth tap brings the message, and the button below still
  // counts 3/3.
  for (const name of ['手冲咖啡壶', '粗陶汤锅', '五年新会陈皮', '棉麻隔热手套'])
    await page().getByRole('checkbox', { name }).click()
  await says(app, '最多添加3个商品~')
  await page().getByRole('button', { name: '下一步 (已选3/3)' }).click()
  await page().getByRole('button', { name: '移除粗陶汤锅' }).waitFor()
  expect(app.url()).toContain('packageE/publish/weibo')
})

test('a comment names the one member and the one department that stay picked among others of their name', async () => {
  const { app, site } = await openApp('/packageA/post-page/post-page?id=34', { uid: 28 })
  const tap = (name: string) => app.getByRole('button', { name, exact: true }).last().click()
  const pick = (name: string) => app.getByRole('checkbox', { name })
  await tap('友善的评论是交流的起点')
  await tap('提醒谁看')

  const search = app.getByRole('searchbox')
  await search.fill('晚风')
  await pick('晚风').first().click()
  await pick('晚风').last().click()
  await search.fill('活动')
  // Both groups of this name are picked and the first is removed further down, so a picker that
  // compared names instead of ids would lose both or the wrong one.
  await pick('活动组').first().click()
  await pick('活动组').last().click()
  await app.getByRole('button', { name: '移除晚风' }).first().click()
  await app.getByRole('button', { name: '移除活动组' }).first().click()

  // A slow department doesn't open after the member has gone to another one.
  await tap('清空')
  const path = 'vyapi/com/get_user_department'
  // Holds back the answer for the next department that is tapped, 设计中心, until `answer` is posted
  // below.
  await site.post('fault', { path, delay: 60_000, times: 1 })
  await tap('设计中心')
  await tap('运营中心')
  await app.getByRole('navigation').getByText('运营中心').waitFor()
  await tap('志愿者')
  await pick('半糖去冰').waitFor()
  // Begins to listen before the answer is let go; otherwise the response could be over before
  // anybody waits for it.
  const late = app.waitForResponse(/get_user_department/)
  await site.post('answer', { path })
  await late
  // An answer that is rightly ignored leaves no trace to wait for, so the page gets a moment in
  // which it could still go wrong.
  await app.waitForTimeout(200)
  expect(await app.getByRole('navigation').innerText()).not.toContain('设计中心')
  await pick('西瓜切一半').waitFor()

  await tap('确定')
  await app.getByRole('textbox', { name: '评论' }).fill('来看看')
  await tap('发送')
  await app.getByRole('article').getByText('来看看').waitFor()
  await expect
    .poll(() => site.calls('vyapi/com/postAdd'))
    .toMatchObject([{ at_user: '39', at_department: '31' }])
})

test('a short post goes where its editor says, whatever was refused or tapped on the way', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const toForums = () => app.getByText('常用版块').getByRole('button').click()
  const tap = (text: string) => app.getByText(text, { exact: true }).last().click()
  await app.getByRole('textbox').first().fill('今天的云')

  await toForums()
  await app.getByRole('tab', { name: '出门去' }).click()
  await tap('单车与远方')
  await says(app, '该版块仅支持粉丝发帖')
  await app.goBack()
  // A refused forum leaves the picker open. It has to be gone before the next one opens, or the
  // taps below could land in the old one.
  await expect.poll(() => app.getByRole('tabpanel').count()).toBe(0)

  await toForums()
  await app.getByRole('tab', { name: '看和听' }).click()
  // With two quick taps `useForumPicker` goes on only for the later one, and `useClassPicker`
  // ignores a tap once its page is no longer on top, so nothing opens or closes twice.
  await app.getByRole('tabpanel').getByText('街头摄影').dblclick()
  await app.getByRole('radio', { name: '随手拍' }).dblclick()
  await tap('街头摄影/随手拍')
  // The same forum again: `choose` leaves the place as it is, which is why 随手拍 must still be
  // checked on the next page.
  await app.getByRole('tabpanel').getByText('街头摄影').click()
  await app.getByRole('radio', { name: '随手拍', checked: true }).waitFor()
  await tap('求点评')
  await app.getByText('街头摄影/求点评').waitFor()

  await app.getByRole('button', { name: '发 布' }).click()
  await expect.poll(() => site.calls('vyapi/com/sendThread')).toMatchObject([{ fid: '3', class_id: 31 }])
})

test('a moved post shows its new forum on the page that it was moved from', async () => {
  const { app, site } = await openApp('/packageA/post-page/post-page?id=34', { uid: 2 })
  await app.getByRole('button', { name: '更多' }).first().click()
  await app.getByText('移帖').click()
  await app.getByText('户外徒步').click()
  await app.getByText('装备').click()
  await site.post('fault', { path: 'vyapi/com/transferForum', refuse: '该版块暂停发布', times: 1 })
  await app.getByText('是', { exact: true }).click()
  await says(app, '该版块暂停发布')
  // After a refusal `move` shows the reason and doesn't leave, so the class can be tapped again at
  // once.
  await app.getByText('装备').click()
  await app.getByText('是', { exact: true }).click()
  await says(app, '移帖成功')
  // Nothing is reloaded here: `useMovePost` renews the shown post and emits `postChanged` for the
  // page below.
  await app.getByRole('button', { name: '户外徒步' }).waitFor()
  expect(app.url()).toContain('post-page?id=34')
})
