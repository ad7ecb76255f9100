/*
 * Walks through signing in and its tasks in the whole app, with a test site whose day and answers
 * can be changed on the way. The journeys cover a streak over two days, tasks done on web pages,
 * and the way back for those who don't log in.
 */
import { expect, inject, test } from 'vitest'
import { frontPage, openApp, says } from '../../../../test/openApp'

test('a member signs in day after day, and does a task in between', async () => {
  const { app, site } = await openApp('/pages/user/index', { uid: 1 })
  await frontPage(app).getByRole('button', { name: '签到' }).click()
  const streak = frontPage(app).getByRole('heading', { name: '已连续签到' })

  // The test member starts with a streak of 3, so the first sign-in must show 4.
  for (const days of [4, 5]) {
    await frontPage(app).getByRole('button', { name: '点击签到' }).click()
    await app.getByRole('dialog', { name: '签到奖励' }).getByRole('button', { name: '关闭' }).click()
    await app.getByRole('dialog').waitFor({ state: 'detached' })
    // The pattern is anchored and ends in 天, so 14 or 40 wouldn't pass for 4.
    await expect.poll(() => streak.textContent()).toMatch(new RegExp(`^\\s*已连续签到\\s*${days}\\s*天`))
    await site.post('day', {})
    await app.reload()
  }

  const task = frontPage(app).getByRole('listitem').filter({ hasText: '了解社区公约' })
  await task.getByText('(0/1)').waitFor()
  // Left too early, it doesn't count. The page itself goes back: a slow machine would stay too long.
  const left = app.waitForFunction(() => {
    // Started before the tap and awaited after it, so that it is already polling when the web page
    // appears.
    const isThere = document.querySelector('[title=任务网页]')
    if (isThere) history.back()
    return isThere
  })
  await task.getByRole('button', { name: '去完成' }).click()
  await left
  // Gives a count that wrongly went on after leaving the time to show itself.
  await app.waitForTimeout(2500)
  await task.getByText('(0/1)').waitFor()
  await task.getByRole('button', { name: '去完成' }).click()
  await says(app, '任务执行成功')
  await app.goBack()
  await task.getByText('(1/1)').waitFor()
})

test('a task counts, too, when its web page is one of the app’s own', async () => {
  // Encoded, because the address has a # of its own that would cut the outer one short.
  const own = encodeURIComponent(`${inject('appAddress')}#/packageA/about-us/license-center`)
  const { app } = await openApp(`/user/sign-in/webview?flag=fangwen&url=${own}`, { uid: 1 })
  await frontPage(app).getByRole('heading', { name: '证照中心' }).waitFor()
  await says(app, '任务执行成功')
})

test.each(['a guest', 'a member whose login has expired'])(
  '%s who doesn’t log in after all is back where they came from',
  async who => {
    const isMember = who !== 'a guest'
    const { app, site } = await openApp('/pages/user/index', { uid: isMember ? 1 : undefined })
    await frontPage(app)
      .getByText(isMember ? '签到' : '游客，未登录')
      .waitFor()
    // Changing the hash keeps the member page in the history, where goBack has to end.
    await app.evaluate(() => void (location.hash = '/user/sign-in/sign-in'))
    if (isMember) {
      // An expired login comes with code 200; need_login tells it apart. It meets the sign-in call
      // alone, so the page opens normally first.
      const body = { code: 200, msg: 'error', data: { info: '登录已过期', need_login: 1 } }
      await site.post('fault', { path: 'vyapi/user/qiandao', body })
      await frontPage(app).getByRole('button', { name: '点击签到' }).click()
    }
    await app.waitForURL(/login/)
    await app.goBack()
    await frontPage(app).getByText('游客，未登录').waitFor()
  },
)
