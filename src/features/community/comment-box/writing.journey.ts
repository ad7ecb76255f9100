/*
 * Takes one comment through its whole life in the box: typed, given emojis, left, reloaded,
 * refused and finally sent. The steps build on each other, since each expects the text that the
 * one before has left, so their order matters.
 */
import { expect, test } from 'vitest'
import { doubleTap, openApp, says, tap } from '../../../../test/openApp'

test('a comment with an emoji: it survives its closing, a reload and a refusal, and is sent once', async () => {
  const { app, site } = await openApp('/packageA/post-page/post-page?id=34', { uid: 12 })
  const box = app.getByRole('textbox', { name: '评论' })
  const write = () => tap(app, '友善的评论是交流的起点')
  const beside = () => app.mouse.click(200, 60)

  await write()
  await box.fill('明天见')
  await tap(app, '表情')
  await tap(app, '心动')
  await tap(app, '表情')
  await tap(app, '炸弹')
  await tap(app, '表情')
  // One tap takes the whole last emoji: "明天见[心动][炸弹]" becomes "明天见[心动]".
  await tap(app, '删除')
  await expect.poll(() => box.inputValue()).toBe('明天见[心动]')

  // The first tap beside the box closes the emoji, the second one the box.
  await beside()
  await beside()
  await box.waitFor({ state: 'detached' })
  await write()
  await expect.poll(() => box.inputValue()).toBe('明天见[心动]')
  await app.reload()
  await write()
  await expect.poll(() => box.inputValue()).toBe('明天见[心动]')

  await site.post('fault', { path: 'vyapi/com/postAdd', refuse: '评论太快了', times: 1 })
  await tap(app, '发送')
  await says(app, '评论太快了')
  // The fault was set for a single call, so this time the comment goes through. Two quick taps
  // must still leave one comment, which the count below proves.
  await doubleTap(app, '发送')
  await app.getByRole('article').getByText('明天见').waitFor()
  await app.getByRole('article').getByAltText('[Heart]').waitFor()
  expect(await app.getByText('明天见').count()).toBe(1)

  await write()
  await expect.poll(() => box.inputValue()).toBe('')
  await app.goBack()
  await box.waitFor({ state: 'detached' })
  expect(app.url()).toContain('post-page')
})
