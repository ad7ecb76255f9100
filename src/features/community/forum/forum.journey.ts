/*
 * Walks through the forum pages in a real browser: joining, buying, applying and being shut out.
 * Each test opens the app as a given member and follows what one page's action does to the others,
 * going back or reloading to see it. Where a double tap must count once, the calls that reached
 * the site are counted, because the screen alone would look the same.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

const directory = '/pages/forum-page/classify-first'
/** Covered pages stay in the document: only the front one counts. */
const row = (app: Page, forum: string) =>
  frontPage(app).getByRole('article').filter({ hasText: forum }).first()

test('joining on one page shows on all that lie below it, and a double tap joins once', async () => {
  const { app, site } = await openApp(directory, { uid: 9 })
  await row(app, '街头摄影').getByRole('button').first().click()
  // Without the exact match, 已加入 would be found too. The locator is looked up anew at each use, so
  // it serves whichever page is in front.
  const join = frontPage(app).getByRole('button', { name: '加入', exact: true })
  // The page that is left offers more of them.
  const arrival = () => expect.poll(() => join.count()).toBe(1)
  // Waiting until a single join button is left makes sure that the next click lands on the new
  // page and not on the list being left.
  await arrival()
  await frontPage(app).getByRole('button', { name: '街头摄影' }).first().click()

  await frontPage(app).getByText('版块介绍').waitFor()
  await arrival()
  await join.dblclick()
  await says(app, '加入成功')
  await tap(app, frontPage(app).getByRole('button', { name: '进入版块' }))

  await frontPage(app).getByRole('button', { name: '已加入' }).waitFor()
  // The button is looked for on the way back without a reload, so the row must have learnt of the
  // joining from the page above it.
  await app.goBack()
  await row(app, '街头摄影').getByRole('button', { name: '已加入' }).waitFor()
  expect(await site.calls('vyapi/com/addToForum')).toHaveLength(1)
})

test('a forum is bought with points once, and a search is found again on the way back', async () => {
  const { app, site } = await openApp(directory, { uid: 9 })
  await app.getByRole('searchbox').fill('胶片')
  await app.keyboard.press('Enter')
  await row(app, '胶片暗房').getByRole('button', { name: '付费' }).click()
  await frontPage(app).getByText('200积分').waitFor()
  await frontPage(app).getByRole('button', { name: '付费加入' }).dblclick()
  await app.getByRole('button', { name: '确定' }).click()
  await frontPage(app).getByRole('button', { name: '进入版块' }).waitFor()
  // Both the double click and the confirmation lie behind this: together they may place one order.
  expect(await site.calls('payapi/index/pay_order')).toHaveLength(1)

  await app.goBack()
  await row(app, '胶片暗房').getByText('已加入').waitFor()
  await expect.poll(() => app.getByRole('searchbox').inputValue()).toBe('胶片')
})

test('whoever was refused by a forum may apply again, and reads why in their messages', async () => {
  const { app, site } = await openApp('/packageA/forum-detail/normal?fid=9', { uid: 9 })
  await tap(app, '加入')
  await app.getByLabel('申请理由').fill('想学木工')
  await tap(app, '提交申请')
  await frontPage(app).getByRole('button', { name: '审核中' }).waitFor()

  // The moderator gets an app of their own on the same site, so the refusal reaches the applicant
  // through the back end.
  const { app: moderator } = await openApp('/user/admin/apply-user', { uid: 17, on: site })
  await tap(moderator, moderator.getByRole('button', { name: '拒绝' }).first())
  await moderator.getByPlaceholder('请输入拒绝理由').fill('人满了')
  await tap(moderator, '确定')
  await says(moderator, '已拒绝')

  // The applicant's page still shows the application as pending; loading it again fetches the
  // decision.
  await app.reload()
  await frontPage(app).getByRole('button', { name: '加入', exact: true }).waitFor()
  await app.goto(app.url().replace(/#.*/, '#/pages/message-page/index'))
  await app.getByText('没有通过你的申请：人满了').waitFor()
  await site.post('say', { from: 17, to: 9, content: '下个月再来' })
  await app.getByText('下个月再来').waitFor()
})

test('outsiders see nothing of what a closed forum has, and "back" leads them home', async () => {
  const { app } = await openApp('/packageA/forum-detail/normal?fid=15', {
    uid: 1,
    // The answers are planted with posts and notices that a closed forum might send along, so that
    // hiding them is up to the app.
    async prepare(site) {
      const answer = (path: string, data: object) =>
        site.post('fault', { path, body: { code: 200, msg: 'ok', data } })
      await answer('vyapi/event/get_forum_event', { data: [{ id: 5, title: '只给成员看' }] })
      const notice = [{ id: 40, title: '', content: '只给成员看' }]
      await answer('vyapi/com/forumIndex', { forum: { id: 15, name: '晨读打卡' }, notice, thread: [] })
    },
  })
  await app.getByRole('button', { name: '取消' }).click()
  await frontPage(app).getByText('抱歉，您暂无权限访问版块').waitFor()
  // The count doesn't wait, so it is taken after the refusal has appeared.
  expect(await app.getByText('只给成员看').count()).toBe(0)
  // The forum was opened directly by its address, with no page of the app beneath it.
  await app.goBack()
  await app.getByRole('tab', { name: '推荐' }).waitFor()
})
