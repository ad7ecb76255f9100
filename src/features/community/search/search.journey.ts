/*
 * Walks through a search from the home page: completions while typing, results, following a
 * member, a reload and the way back to the history. It also checks that a slow completion cannot
 * replace a newer one.
 */
import { expect, test } from 'vitest'
import { frontPage, openApp } from '../../../../test/openApp'

test('a search as one types it, its results, another search, and back to the words', async () => {
  const { app, site } = await openApp('/pages/index/index', { uid: 1 })
  await app.getByRole('button', { name: '大家都在搜' }).click()
  const field = frontPage(app).getByRole('searchbox')
  expect(await field.getAttribute('placeholder')).toBe('周末去哪儿')

  // Only the first completion, the one for 猫, is held back. The two waits below last 1000 ms
  // together, longer than its delay of 800 ms, so it would have shown by then.
  await site.post('fault', { path: 'vyapi/common/get_auto_completion', delay: 800, times: 1 })
  await field.fill('猫')
  await app.waitForTimeout(400)
  await field.fill('天')
  await frontPage(app).getByText('冬天的汤').waitFor()
  await app.waitForTimeout(600)
  expect(await frontPage(app).getByText('猫的迷惑行为').count()).toBe(0)
  await frontPage(app).getByText('冬天的汤').click()

  await frontPage(app).getByRole('tab', { name: '综合' }).waitFor()
  // The page below still reacts until it is covered.
  await field.fill('周')
  await app.keyboard.press('Enter')
  const row = frontPage(app).locator('.member').filter({ hasText: '老周爱爬山' })
  await row.first().getByRole('button', { name: '关注' }).click()
  await row.first().getByText('已关注').waitFor()
  await frontPage(app).getByRole('button', { name: '更多相关用户' }).click()
  await row.last().getByText('已关注').waitFor()
  await app.reload()
  await expect
    .poll(() => frontPage(app).getByRole('tab', { name: '用户' }).getAttribute('aria-selected'))
    .toBe('true')

  await app.goBack()
  await frontPage(app).getByRole('button', { name: '清空' }).click()
  const history = frontPage(app).locator('section').filter({ hasText: '最近搜索' })
  // The newest word comes first. 天 is missing, as it was only typed: the completion picked for it
  // was searched instead.
  await expect.poll(() => history.locator('li').allInnerTexts()).toEqual(['周', '冬天的汤'])
})
