/*
 * Drives the member pages in a real browser against the test site: fans, follows, collected
 * things, a member's card and recommended members. Most tests change something in one place and
 * look for it in another, or make one request fail and check what is left. Faults are set by path,
 * and those with `times: 1` hit a single request, so the next try goes through.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, openApp, says, tap } from '../../../../test/openApp'

/** Covered pages stay where they are. */
/** The bar over a card has its buttons, too. */
const button = (app: Page, name: string) => frontPage(app).getByRole('button', { name, exact: true }).last()

test('following somebody on their card shows in the list that led there, and in the numbers', async () => {
  const { app } = await openApp('/packageA/ucenter-list/page-fans?id=2&isSelfUcard=false', { uid: 1 })
  // A locator is looked up anew at each use, so this one also finds the row after the way to the
  // card and back.
  const row = frontPage(app).locator('.member').filter({ hasText: '老周爱爬山' })
  await row.getByRole('link').click()
  await button(app, '8 粉丝').waitFor()
  await button(app, '关注').click()
  await button(app, '9 粉丝').waitFor()
  await app.goBack()
  // This member is in the list of fans, so following back makes it mutual, and the list must show
  // that on return.
  await row.getByRole('button', { name: '互相关注' }).waitFor()
})

test('a search that fails leaves the list, and can be tried again', async () => {
  const { app, site } = await openApp('/packageA/ucenter-list/page-follow', { uid: 1 })
  const names = frontPage(app).locator('.member .name')
  // Waits for the sixth name, so that the list is surely there before the search fails; the count
  // below relies on it.
  await names.nth(5).waitFor()
  await site.post('fault', { path: 'vyapi/user/following_users', status: 500, times: 1 })
  await app.getByRole('searchbox').fill('木')
  await says(app, '网络繁忙')
  expect(await names.count()).toBeGreaterThan(5)
  // The word hasn't changed, so Enter alone must start the search again.
  await app.keyboard.press('Enter')
  await expect.poll(() => names.allInnerTexts()).toEqual(['木木夕', '周末木工'])
})

test('collected things are given up as far as the back end agrees', async () => {
  const { app, site } = await openApp('/packageA/ucenter-list/page-collect?tab=school', { uid: 1 })
  const courses = frontPage(app).locator('.courses > *')
  await frontPage(app).getByRole('tab', { name: '单品' }).click()
  await expect.poll(() => courses.count()).toBe(3)
  await button(app, '管理').click()
  await site.post('fault', { path: 'columnapi/column_api/delCollect', status: 500, times: 1 })
  await button(app, '取消收藏').click()
  await says(app, '取消收藏失败，请稍候重试')
  // Of three courses, the one whose request failed stays and the other two are gone.
  await expect.poll(() => courses.count()).toBe(1)
})

test('a course is given up in the school: the mall would take the goods with its id', async () => {
  // Both records have the pid 1, so `is_zg` alone tells the course from the goods.
  const records = [0, 1].map(is_zg => ({
    pid: 1,
    is_zg,
    store_name: is_zg ? '地理课' : '咖啡壶',
    price: '9.00',
  }))
  const { app, site } = await openApp('/packageB/favorite/favorite', {
    uid: 1,
    prepare: site =>
      site.post('fault', {
        path: 'ebapi/store_api/get_user_collect_product',
        body: { code: 200, msg: 'ok', data: records },
      }),
  })
  await tap(app, '编辑')
  await tap(app, frontPage(app).getByText('地理课'))
  await tap(app, frontPage(app).getByRole('button', { name: '删除' }).last())
  await expect.poll(() => site.calls('columnapi/column_api/delCollect')).toEqual([{ id: 1 }])
  // Checked after the school has got its call; the mall must have got none.
  expect(await site.calls('ebapi/store_api/collectDelete')).toEqual([])
})

test('a guest reads a card, and comes back to it from the login', async () => {
  const { app } = await openApp('/packageA/ucard/ucard?id=6')
  await frontPage(app).getByText('还没有人来过').waitFor()
  await button(app, '关注').click()
  await app.waitForURL(/ophonelogin/)
  await app.goBack()
  await button(app, '关注').waitFor()
})

test('recommended members stand there from the last time, but nobody who has been followed since', async () => {
  const helper = { uid: 2, nickname: '澜汀小助手', is_follow: 0 }
  const copy = { name: 'recommendedMembers', value: [helper], lastTime: 0, time: Number.MAX_SAFE_INTEGER }
  const path = 'vyapi/user/be_recommend'
  const { app, site } = await openApp('/packageA/ucenter-list/recommended-users?id=1', {
    uid: 1,
    storage: { cache: JSON.stringify([copy]) },
    // The answer is held back for a minute, so the name that shows first can come from the stored
    // copy alone.
    prepare: site => site.post('fault', { path, delay: 60_000 }),
  })
  await frontPage(app).getByText(helper.nickname).waitFor()
  await site.post('answer', { path })
  await frontPage(app).getByText('老周爱爬山').waitFor()
  // The count is taken once, without waiting, so it must come after a name that arrives with the
  // new answer.
  expect(await frontPage(app).getByText(helper.nickname).count()).toBe(0)
})
