/*
 * Walks through the member's tab in a running app against the demo site. Faults are set for a
 * single call, so one journey sees first the failure and then the success of the same action. The
 * checks wait for what the member would see and don't reload the page.
 */
import { expect, test } from 'vitest'
import { doubleTap, frontPage, openApp, says, tap } from '../../../../test/openApp'

/**
 * Made in memory, so that the picker needs no file on disk.
 */
const photo = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

test('what the member does shows on their tab as soon as they are back', async () => {
  const { app, site } = await openApp('/pages/user/index', { uid: 1 })
  // The anchors tie the count to its label. It is 12 before and 11 after one person is unfollowed,
  // which shows that the tab has renewed its numbers.
  const follows = frontPage(app).getByRole('button', { name: /^12\s*关注$/ })
  await follows.click()
  await frontPage(app).getByRole('button', { name: '互相关注' }).first().click()
  await app.getByRole('button', { name: '确定' }).click()
  await says(app, '已取消关注')
  await app.goBack()
  await frontPage(app)
    .getByRole('button', { name: /^11\s*关注$/ })
    .waitFor()

  const cover = frontPage(app).locator('.cover img')
  const before = await cover.getAttribute('src')
  const choose = async () => {
    // Waiting has to begin before the tap, or the picker could open unnoticed.
    const picker = app.waitForEvent('filechooser')
    await tap(app, frontPage(app).getByRole('button', { name: '更换背景' }))
    await (await picker).setFiles({ name: 'a.png', mimeType: 'image/png', buffer: photo })
  }
  await site.post('fault', { path: 'vyapi/user/update_user_background', status: 500, times: 1 })
  await choose()
  await says(app, '网络繁忙')
  // A failed upload must leave the old cover in place.
  expect(await cover.getAttribute('src')).toBe(before)
  await choose()
  await says(app, '上传成功')
  await expect.poll(() => cover.getAttribute('src')).toMatch(/member\/.+\.jpg/)
})

test('pictures that a bad line has lost come when the member is back on the tab', async () => {
  const { app } = await openApp('/pages/index/index', { uid: 1 })
  const tab = (name: string) => app.getByRole('navigation').getByText(name).click()
  // Pictures fail while the rest of the app works, so the header falls back to its placeholder.
  await app.route('**/public/**', route => route.abort())
  await tab('我的')
  await frontPage(app).locator('header .nobody').waitFor()
  await app.unrouteAll()
  // The tab has to be left first: coming back is what makes the picture load again.
  await tab('首页')
  await tab('我的')
  await frontPage(app).locator('header img.picture').waitFor()
})

test('whoever wants to sell for the site agrees, applies once and is told how it stands', async () => {
  const { app, site } = await openApp('/pages/user/index', { uid: 1 })
  const enter = () => frontPage(app).getByRole('button', { name: '推广中心' }).click()
  const apply = app.getByRole('button', { name: '立即申请，马上赚钱' })
  await enter()
  await apply.click()
  await says(app, '请阅读并同意协议')
  await app.getByRole('checkbox').click()
  await site.post('fault', { path: 'shareapi/index/applySell', refuse: '暂停申请', times: 1 })
  await tap(app, apply)
  await says(app, '暂停申请')
  // Two quick taps stand for an impatient member; one application has to come of them.
  await doubleTap(app, apply)
  await says(app, '申请已提交')
  // The form must be gone before the entry is tapped again, which then tells how the application
  // stands.
  await apply.waitFor({ state: 'detached' })
  await enter()
  await app.getByText('您好，您的申请已经提交').waitFor()
})
