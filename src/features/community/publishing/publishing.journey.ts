/*
 * Follows posts from the editor to the forum through refusals, lost answers, reloads and second
 * editors. The site is told to fail in a chosen way, the member's steps are played in the browser,
 * and the text on screen is then compared with the calls that the site has recorded. Most waits
 * poll, because saving, sending and page changes go on after a tap has returned. The order of
 * steps matters: a fault has to be set before the tap that should meet it.
 */
import type { Locator, Page } from 'playwright'
import { expect, test } from 'vitest'
import { frontPage, logInByPassword, openApp, says, tap } from '../../../../test/openApp'

async function edit(post: Locator) {
  const app = post.page()
  // The menu opened before may still be closing.
  await app.getByRole('dialog').waitFor({ state: 'hidden' })
  await post.getByRole('button', { name: '更多' }).click()
  await app.getByText('编辑', { exact: true }).click()
}

/** The back end takes the next call of a path, but no answer comes any more until the given function is called. */
async function loseNetwork(app: Page, path: string) {
  const site = '**/site/**'
  await app.route(`**/${path}`, async route => {
    // The call gets through before anything is cut, so the back end has stored what the page will
    // take for failed.
    await route.fetch()
    // Set on the whole context, so that a further question to the site, such as whether the post
    // has arrived, fails as well.
    await app.context().route(site, other => other.abort())
    await route.abort()
  })
  // Takes off both routes; with the first still in place, the next call of this path would cut the
  // network again.
  return async () => {
    await app.unroute(`**/${path}`)
    await app.context().unroute(site)
  }
}

test('a short post outlives "back", a reload, a refusal and one in error, and stands in its forum once', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const tap = (name: string) => app.getByRole('button', { name, exact: true }).click()
  const text = app.getByPlaceholder('分享这一刻的想法')

  await text.fill('山顶起雾了')
  await tap('户外徒步')
  await app.goBack()
  await tap('取消')
  await app.reload()
  await expect.poll(() => text.inputValue()).toBe('山顶起雾了')

  const path = 'vyapi/com/sendThread'
  await site.post('fault', { path, refuse: '发得太快了', times: 1 })
  await tap('发 布')
  await says(app, '发得太快了')

  // The back end takes it, but the answer is for a second one, which the browser has sent by itself.
  await site.post('fault', { path, refuse: '页面已过期，请重试', done: true, times: 1 })
  await app.getByRole('button', { name: '发 布' }).dblclick()

  const published = app.getByRole('article').filter({ hasText: '山顶起雾了' })
  await published.waitFor()
  expect(await published.count()).toBe(1)
  const calls = await site.calls(path)
  // Two calls in all: the refused one, and the one that was taken but answered with an error.
  // Neither the double click nor that error has led to a third.
  expect(calls.map(({ content, fid }) => [content, fid])).toEqual(Array(2).fill(['山顶起雾了', 1]))

  // An edit that was left is still there, and once sent it shows in the list without a reload.
  await edit(published)
  await text.fill('山顶起雾了，又散了')
  await app.goBack()
  await edit(published)
  await expect.poll(() => text.inputValue()).toBe('山顶起雾了，又散了')
  await tap('重新发布')
  await app.getByRole('article').getByText('山顶起雾了，又散了').waitFor()
})

test('a draft that was saved while writing is gone once it is published; an edit goes on after a lost answer', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const text = app.getByPlaceholder('分享这一刻的想法')
  await text.fill('先存着')
  await app.getByRole('button', { name: '草稿箱' }).click()
  await app.getByRole('dialog').getByRole('button', { name: '保存' }).click()
  await says(app, '保存草稿成功')
  await app.reload()
  await expect.poll(() => text.inputValue()).toBe('先存着')
  await text.fill('先存着，再发')
  await app.getByRole('button', { name: '户外徒步', exact: true }).click()
  const path = 'vyapi/com/sendThread'
  // `done` lets the back end publish the post although it answers with status 500. The editor must
  // find the post there instead of sending it again.
  await site.post('fault', { path, status: 500, done: true, times: 1 })
  await app.getByRole('button', { name: '发 布' }).click()
  const published = app.getByRole('article').filter({ hasText: '先存着，再发' })
  await published.waitFor()
  expect(await published.count()).toBe(1)
  const calls = await site.calls(path)
  // The first call saves the draft and has no draft id yet; the second publishes and names the
  // draft that it came from.
  expect(calls.map(({ draft, draft_id }) => [draft, !!draft_id])).toEqual([
    [1, false],
    ['2', true],
  ])
  expect(await site.calls('vyapi/com/user_draft_del')).toHaveLength(1)

  await edit(published)
  await text.fill('先存着，再发，再改')
  const findNetwork = await loseNetwork(app, path)
  await app.getByRole('button', { name: '重新发布' }).click()
  await says(app, '网络繁忙')
  await findNetwork()
  await text.fill('先存着，再发，改了两次')
  await app.goBack()
  await edit(published)
  // The site already has the change whose answer was lost. The later one was never sent, so it can
  // only come from what this phone has kept.
  await expect.poll(() => text.inputValue()).toBe('先存着，再发，改了两次')
})

test('what an editor has published is gone from the one below it', async () => {
  const { app } = await openApp('/packageE/publish/weibo', { uid: 1 })
  // A locator is looked up anew at each use, so after going back it finds the field of the lower
  // editor.
  const text = frontPage(app).getByPlaceholder('分享这一刻的想法')
  await text.fill('只发一次')
  // Opens a second editor in the same running app. The query makes the address differ from the
  // present one, without which the hash wouldn't change and nothing would open.
  await app.evaluate(() => (location.hash = '/packageE/publish/weibo?above=1'))
  await expect.poll(() => app.getByPlaceholder('分享这一刻的想法').count()).toBe(2)
  await app.getByRole('button', { name: '发 布' }).last().click()
  await app.getByRole('article').filter({ hasText: '只发一次' }).waitFor()
  await app.goBack()
  // The lower editor held the same text. Had it stayed, one more tap could publish the post twice.
  await expect.poll(() => text.inputValue()).toBe('')
})

test('pictures that find the login expired are sent by themselves after the next one', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', { uid: 1 })
  const path = 'vyapi/common/uploadPicture'
  await site.post('fault', { path, body: { msg: 'error', data: { need_login: 1 } }, times: 1 })
  // Waits before the tap, as the event would be missed if the chooser opened first.
  const picker = app.waitForEvent('filechooser')
  await app.getByRole('button', { name: '添加图片' }).click()
  const buffer = Buffer.from('iVBORw0KGgo=', 'base64')
  await (await picker).setFiles({ name: '1.png', mimeType: 'image/png', buffer })

  await logInByPassword(app)
  await app.getByRole('button', { name: '删除图片' }).waitFor()
  // One call met the expired login and the other is its repetition. The missing 重新上传 button shows
  // that the member had nothing to do for it.
  await expect.poll(() => site.calls(path)).toHaveLength(2)
  expect(await app.getByRole('button', { name: '重新上传' }).count()).toBe(0)
})

test('an edit that was left is there again, and can be given up; one that was refused and undone is none', async () => {
  const { app, site } = await openApp('/packageA/post-page/post-page?id=35', { uid: 1 })
  const title = frontPage(app).getByPlaceholder('请输入标题')
  const edit = async () => {
    await frontPage(app).getByRole('button', { name: '更多操作' }).first().click()
    await app.getByText('编辑', { exact: true }).click()
  }
  await edit()
  const published = await title.inputValue()
  // An emptied title is a change too: it has to come back as empty, not be taken for missing and
  // filled with the published one.
  await title.fill('')
  await app.goBack()
  await edit()
  await expect.poll(() => title.inputValue()).toBe('')
  await frontPage(app).getByRole('button', { name: '恢复原文' }).click()
  // The button on the page and the one that confirms have the same name, so this one is looked for
  // inside the dialog.
  await tap(app, app.getByRole('dialog').getByRole('button', { name: '恢复原文' }))
  await expect.poll(() => title.inputValue()).toBe(published)

  await title.fill('短')
  await site.post('fault', { path: 'vyapi/com/sendThread', refuse: '标题太短', times: 1 })
  await tap(app, '重新发布')
  await says(app, '标题太短')
  // With the published title back in place nothing differs any more, so the refused attempt must
  // not be offered as an unsent change.
  await title.fill(published)
  await app.goBack()
  await edit()
  await expect.poll(() => title.inputValue()).toBe(published)
  expect(await frontPage(app).getByText('上次未发布的修改').count()).toBe(0)
})

test('the microphone is off once nobody holds the button, however late the phone opens it, and after "back"', async () => {
  const { app } = await openApp('/packageE/publish/weibo', { uid: 1 })
  await app.evaluate(() => {
    const opened: MediaStreamTrack[] = []
    // Stands in for a phone that takes half a second to open the microphone. Each track is noted
    // as soon as it is asked for, so the states are listed in the order of the requests.
    navigator.mediaDevices.getUserMedia = async () => {
      const { stream } = new AudioContext().createMediaStreamDestination()
      opened.push(...stream.getAudioTracks())
      await new Promise(resolve => setTimeout(resolve, 500))
      return stream
    }
    Object.assign(window, { microphones: () => opened.map(({ readyState }) => readyState).join() })
  })
  const states = () => app.evaluate('microphones()')
  await tap(app, app.getByRole('button', { name: '添加附件' }).locator('~ [aria-label=更多]'))
  await tap(app, '语音')
  // The sheet is still rising.
  await app.waitForFunction(() => window.mayTap?.())
  await app.getByRole('button', { name: '录音', exact: true }).hover()
  // Press, release and press again take less than the half second, so both requests are still open
  // when the second press begins.
  await app.mouse.down()
  await app.mouse.up()
  await app.mouse.down()
  await app.getByText('松开完成').waitFor()
  // Just one microphone may run. The track asked for first is live and serves the press that is
  // still held; the second one is surplus and has been ended.
  await expect.poll(states).toBe('live,ended')
  // The mouse button is still down here, so it is leaving the page, not letting go, that has to
  // end the recording.
  await app.goBack()
  await expect.poll(states).toBe('ended,ended')
})

test('a hidden name stays hidden through a refusal and an edit, and nobody moves it into the open unasked', async () => {
  const { app, site } = await openApp('/packageE/publish/weibo', {
    uid: 1,
    // Forums decide who may hide their name: 厨房日常 lets everybody, 户外徒步 nobody.
    prepare: site => site.post('config', { only_nameless_send: 1 }),
  })
  const text = app.getByPlaceholder('分享这一刻的想法')
  await text.fill('半夜煮面')
  // What the forum says is asked for until it comes.
  await site.post('fault', { path: 'vyapi/com/forumIndex', status: 500, times: 1 })
  await tap(app, '厨房日常')
  await tap(app, '更多设置')
  await app.getByRole('switch', { name: '匿名发布' }).check()
  await app.goBack()
  const path = 'vyapi/com/sendThread'
  await site.post('fault', { path, refuse: '发得太快了', times: 1 })
  await tap(app, '发 布')
  await says(app, '发得太快了')
  await tap(app, '发 布')
  const post = app.getByRole('article').filter({ hasText: '半夜煮面' })
  await post.waitFor()

  await edit(post)
  await tap(app, '不选版块')
  await tap(app, '户外徒步')
  await tap(app, '草稿箱')
  await app.getByRole('dialog').getByRole('tab').first().waitFor()
  // It would come out as a second post.
  expect(await app.getByText('保存当前内容').count()).toBe(0)
  await app.goBack()
  await tap(app, '重新发布')
  await app.getByText('这里不能匿名').waitFor()
  // Declining the question must neither send the post nor uncover the name; the member picks
  // another forum instead.
  await tap(app, '取消')
  await tap(app, '不选版块')
  await tap(app, '厨房日常')
  await tap(app, '重新发布')
  await expect.poll(() => site.calls(path)).toHaveLength(3)
  const sent = await site.calls(path)
  // The refused post, the published one and the edit all went to forum 2 with the name hidden. The
  // attempt in 户外徒步 isn't among them.
  expect(sent.map(({ fid, is_nameless }) => [fid, is_nameless])).toEqual(Array(3).fill([2, 1]))
})

test('the next post can be begun while the last one is on its way; that one comes back when it is refused', async () => {
  const { app, site } = await openApp('/pages/index/index', { uid: 1 })
  const text = frontPage(app).getByPlaceholder('分享这一刻的想法')
  const open = () => app.evaluate(() => (location.hash = '/packageE/publish/weibo'))
  const path = 'vyapi/com/sendThread'
  await open()
  await text.fill('第一条')
  await tap(app, '户外徒步')
  // The answer is held back until `answer` is posted below, and is a refusal when it comes. Until
  // then the first post counts as on its way.
  await site.post('fault', { path, delay: 60_000, refuse: '发得太快了', times: 1 })
  await tap(app, '发 布')
  await app.getByText('可以先离开').waitFor()
  await app.goBack()
  await app.waitForURL(/index\/index$/)

  await open()
  // The first post is still under way, so its text must not show up in the new editor, where it
  // could be sent a second time.
  await expect.poll(() => text.inputValue()).toBe('')
  await text.fill('第二条')
  await tap(app, '户外徒步')
  await site.post('answer', { path })
  await says(app, '未能发布，内容已保留：发得太快了')
  await tap(app, '发 布')
  await app.getByRole('article').getByText('第二条').waitFor()
  await open()
  // The refusal came while the second post was being written and left that one alone. Only when
  // the second is out does an editor open with the first again.
  await expect.poll(() => text.inputValue()).toBe('第一条')
})

test.each([
  ['was refused', false],
  ['got no answer', true],
])('an edit that %s goes out again, and opens nothing that was closed elsewhere', async (_, isLost) => {
  const address = '/packageA/post-page/post-page?id=44'
  const { app, site } = await openApp(address, {
    uid: 1,
    prepare: site => site.post('config', { rewrites: 1 }),
  })
  const { app: other } = await openApp(address, { uid: 1, on: site })
  const path = 'vyapi/com/sendThread'
  const begin = async (phone: Page) => {
    await tap(phone, frontPage(phone).getByRole('button', { name: '更多操作' }).first())
    await tap(phone, phone.getByText('编辑', { exact: true }))
  }
  await begin(app)
  await tap(app, app.getByRole('button', { name: /^更多设置/ }))
  await app.getByRole('switch', { name: '关闭评论' }).check()
  await app.goBack()
  // Either false or the function that brings the network back, which is why it is tested before
  // the call below.
  const findNetwork = isLost && (await loseNetwork(app, path))
  if (!isLost) await site.post('fault', { path, refuse: '操作过于频繁', times: 1 })
  await tap(app, '重新发布')
  await says(app, isLost ? '网络繁忙' : '操作过于频繁')
  if (findNetwork) await findNetwork()

  await begin(other)
  await tap(other, other.getByRole('button', { name: /^更多设置/ }))
  await tap(other, other.getByRole('button', { name: '访问权限' }))
  await tap(other, '仅自己')
  await other.goBack()
  await tap(other, '重新发布')
  // Counts the first phone's attempt as well: a refused call and one whose answer was lost have
  // both reached the site.
  await expect.poll(() => site.calls(path)).toHaveLength(2)

  // Typing at the end adds to the text, whereas `fill` would replace it.
  await app.locator('[contenteditable]').press('End')
  await app.keyboard.type('再说一句')
  await tap(app, '重新发布')
  await expect.poll(() => site.calls(path)).toHaveLength(3)
  // This phone never touched the access setting. The value was chosen on the other phone, and
  // sending this one's older copy would have undone it.
  expect((await site.calls(path))[2]).toMatchObject({ look_jurisdiction: 2, is_close_comment: 0 })
})

test('what has arrived unseen is edited from then on: it stays hidden and is there once, with its new price', async () => {
  const { app, site } = await openApp('/packageE/publish/publish', { uid: 1 })
  const title = frontPage(app).getByPlaceholder('请输入标题')
  await title.fill('山顶起雾了')
  await app.locator('[contenteditable]').fill('下山再说')
  await tap(app, '户外徒步')
  const path = 'vyapi/com/sendThread'
  // The post will be stored, but this phone doesn't learn of it and goes on as if it were new.
  const findNetwork = await loseNetwork(app, path)
  await tap(app, '发 布')
  await says(app, '网络繁忙')
  await findNetwork()

  const { app: other } = await openApp('/packageA/ucard/ucard?forumType=1', { uid: 1, on: site })
  // That the post can be found here at all proves that it has arrived.
  await edit(other.getByRole('article').filter({ hasText: '山顶起雾了' }))
  await frontPage(other).getByPlaceholder('请输入标题').fill('山顶放晴了')
  await tap(other, other.getByRole('button', { name: /^更多设置/ }))
  await tap(other, other.getByRole('button', { name: '访问权限' }))
  await tap(other, '仅自己')
  await other.goBack()
  await tap(other, '重新发布')
  await expect.poll(() => site.calls(path)).toHaveLength(2)

  await tap(app, app.getByRole('button', { name: /^更多设置/ }))
  await tap(app, app.getByRole('button', { name: /^付费设置/ }))
  await app.getByRole('switch', { name: '付费设置' }).check()
  await app.getByRole('textbox', { name: '输入数额' }).fill('5')
  await tap(app, '确定')
  // The price page has to be closed before going back, or the step would leave that page and not
  // the settings.
  await app.getByRole('button', { name: /^付费设置/ }).waitFor()
  await app.goBack()
  await tap(app, '发 布')
  await expect.poll(() => site.calls(path)).toHaveLength(3)
  // The id makes this an edit of the stored post, though the button still said 发 布. Title and
  // access come from the other phone, and only the price was set here.
  expect((await site.calls(path))[2]).toMatchObject({
    id: expect.any(Number),
    title: '山顶放晴了',
    look_jurisdiction: 2,
    pay_amount: 5,
  })
})
