/*
 * Reads, writes, likes and deletes comments in the browser, with emphasis on what happens when
 * answers are late or refused. Faults with a long delay hold a call back until the test posts
 * "answer", so that the state in between can be checked without racing against the site. Most
 * locators are kept in constants and looked up anew at each use, so they follow the page as it
 * changes.
 */
import type { Page } from 'playwright'
import { expect, test } from 'vitest'
import { openApp, says, tap } from '../../../../test/openApp'

const comments = (id: number) => `/packageA/post-page/post-page?id=${id}&comment=1`
const longFloor = 9001

const write = async (app: Page, text: string) => {
  await app.getByRole('textbox').fill(text)
  await app.getByRole('button', { name: '发送' }).click()
}

test('a long discussion is read in any order, with little of it in the page', async () => {
  const { app } = await openApp(comments(36), { uid: 1 })
  // Leaves out articles inside an inert element, which cannot be used at that moment.
  const shown = app.locator('article:not([inert] *)')
  const hottest = await shown.first().textContent()
  await app.getByRole('tab', { name: '最早' }).last().click()
  await expect.poll(() => shown.first().textContent()).not.toBe(hottest)
  const oldest = await shown.first().textContent()
  for (let turn = 0; turn < 6; turn++) {
    const end = await shown.last().textContent()
    await shown.last().scrollIntoViewIfNeeded()
    // A new last comment shows that more has been loaded. Without this wait the next turn could
    // scroll to the same end again.
    await expect.poll(() => shown.last().textContent()).not.toBe(end)
  }
  // After six turns the page holds fewer than 40 articles and no longer begins with the oldest
  // one: what was scrolled past has been taken out again.
  expect(await shown.count()).toBeLessThan(40)
  expect(await shown.first().textContent()).not.toBe(oldest)
})

test('a link leads to a floor; what is written far down stands on top and can be deleted again', async () => {
  const { app } = await openApp(`${comments(35)}&comment_id=${longFloor}&isReply=1`, { uid: 1 })
  const floor = app.getByRole('dialog', { name: '评论详情' })
  await floor.getByRole('status').scrollIntoViewIfNeeded()
  await floor.getByRole('button', { name: /^回复：/ }).click()
  await write(app, '我也想知道')
  await says(app, '评论成功')
  const own = floor.locator('article', { hasText: '我也想知道' })
  await own.getByLabel('更多操作').click()
  await app.getByRole('button', { name: '删除' }).click()
  await app.getByRole('button', { name: '确认' }).click()
  await says(app, '删除成功')
  await own.waitFor({ state: 'detached' })
  await floor.getByLabel('关闭').click()
  await app.getByText('全部25条评论').last().waitFor()
})

test('a refused like is taken back, a refused comment stays in the box', async () => {
  const { app, site } = await openApp(comments(33), { uid: 1 })
  // Other posts, which have a like of their own, may stand there before the comments.
  const first = app.locator('article:not([inert] *)', { hasText: '葱油拌面' })
  const like = first.getByLabel('点赞')
  const before = await like.textContent()
  // The refusal is held back, so the button can first be seen pressed. Only after "answer" does it
  // have to return to its old state and number.
  await site.post('fault', { path: 'vyapi/common/doSupport', refuse: '操作失败', delay: 60_000 })
  await like.click()
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('true')
  await site.post('answer', { path: 'vyapi/common/doSupport' })
  await expect.poll(() => like.getAttribute('aria-pressed')).toBe('false')
  expect(await like.textContent()).toBe(before)

  await site.post('fault', { path: 'vyapi/com/postAdd', refuse: '评论太频繁' })
  await first.getByRole('button', { name: '回复', exact: true }).click()
  await write(app, '好文章')
  await says(app, '评论太频繁')
  // The refused text must still be there, so that the member can send it again without retyping.
  expect(await app.getByRole('textbox').inputValue()).toBe('好文章')
})

test('pictures go on with their comment when its box was closed before they had arrived', async () => {
  const { app, site } = await openApp(comments(33), { uid: 1 })
  const path = 'vyapi/common/uploadPicture'
  await site.post('fault', { path, delay: 60_000 })
  const reply = app
    .locator('article:not([inert] *)')
    .first()
    .getByRole('button', { name: '回复', exact: true })
  await tap(app, reply)
  await app.getByRole('textbox').fill('看图')
  // Start listening before the tap, or the event could fire before anybody waits for it. The
  // promise is awaited further down for that reason.
  const picking = app.waitForEvent('filechooser')
  await tap(app, app.getByRole('button', { name: '添加图片' }).first())
  const buffer = Buffer.from('iVBORw0KGgo=', 'base64')
  await (await picking).setFiles({ name: 'a.png', mimeType: 'image/png', buffer })
  await app.getByRole('button', { name: '删除图片' }).waitFor()
  // A click beside the box closes it while the upload is still held back.
  await app.mouse.click(200, 60)
  await app.getByRole('textbox').waitFor({ state: 'detached' })

  await tap(app, reply)
  await tap(app, '发送')
  // The text and the picture are back in the reopened box, but sending has to wait for the upload.
  await says(app, '图片正在上传中')
  await site.post('answer', { path })
  await expect.poll(() => app.getByRole('progressbar', { name: '上传进度' }).count()).toBe(0)
  await tap(app, '发送')
  await says(app, '评论成功')
  const sent = await site.calls('vyapi/com/postAdd')
  // `toMatchObject` also compares the length of an array, so this proves that the early tap on
  // "发送" sent nothing.
  expect(sent).toMatchObject([{ content: '看图', image: expect.stringContaining('.png') }])
})

test('a deleted comment stays away: after a restart, and from whoever was refused something there', async () => {
  const text = '这条马上就删'
  const { app, site } = await openApp(comments(34), { uid: 10 })
  const own = app.locator('article:not([inert] *)', { hasText: text })
  await tap(app, app.getByText('友善的评论是交流的起点').last())
  await write(app, text)
  await says(app, '评论成功')
  const { app: other } = await openApp(comments(34), { uid: 4, on: site })
  const seen = other.locator('article:not([inert] *)', { hasText: text })
  // The other member must have loaded the comment before it is deleted; the like at the end needs
  // a page that still shows it.
  await seen.waitFor()

  await own.getByLabel('更多操作').click()
  await tap(app, '删除')
  await tap(app, '确认')
  await says(app, '删除成功')
  // With the fresh list held back, the page after the reload can show only what was kept from
  // before. The deleted comment must be missing there as well.
  await site.post('fault', { path: 'vyapi/com/threadReply', delay: 60_000, times: 1 })
  await app.reload()
  await app.getByText('全部评论').first().waitFor()
  expect(await own.count()).toBe(0)
  await site.post('answer', { path: 'vyapi/com/threadReply' })

  // The other page still shows the deleted comment. The failed like is what makes it disappear
  // there, without a reload.
  await seen.getByLabel('点赞').click()
  await seen.waitFor({ state: 'detached' })
})

test('a guest who answers what they can read of a comment is asked to log in', async () => {
  // No uid is given, so the app opens for a guest.
  const { app } = await openApp('/packageA/post-page/post-page?id=10')
  await tap(app, '回复')
  await app.waitForURL(/login-reg/)
})
