/*
 * Plays a member in the video editor of the running app. One test makes an upload fail once, fills
 * in settings, reloads, and compares the request sent at the end with them. The other keeps an
 * upload unfinished while a page of the app can't be loaded, and expects a warning.
 */
import { fileURLToPath } from 'node:url'
import { expect, test } from 'vitest'
import { goTo, openApp, says, tap } from '../../../../../test/openApp'

const film = fileURLToPath(new URL('../../../../../demo/media/upright.mp4', import.meta.url))

test('a video that was lost on its way is sent again; what was set for it survives a reload and is sent', async () => {
  const { app, site } = await openApp('/packageE/publish/video', {
    uid: 1,
    storage: { ai: '{"tabRecommend":false}' },
  })
  const button = (name: string) => app.getByRole('button', { name, exact: true })
  // Fails one signature only: `store` then gives back the refusal, the upload counts as failed,
  // and the retry gets a signature.
  await site.post('fault', { path: 'commonapi/Index/createSignature', status: 500, times: 1 })
  const picker = app.waitForEvent('filechooser')
  await button('点击拍摄或上传视频').tap()
  await (await picker).setFiles(film)
  await button('重试').tap()
  await says(app, '上传成功')

  await app.getByPlaceholder('请输入标题').fill('雨后的街')
  await app.getByRole('button', { name: '内容创作声明' }).tap()
  await app.getByText('内容为转载').tap()
  // The blanks around the link must be gone in the request, though `bodyOf` doesn't trim this
  // field.
  await app.getByPlaceholder('请输入原帖链接').fill(' https://example.com/1 ')
  await tap(app, button('确定'))

  await button('更多设置').tap()
  await app.getByRole('button', { name: '访问权限' }).tap()
  await tap(app, button('我的粉丝'))
  await app.getByRole('button', { name: '付费设置' }).tap()
  await app.getByRole('switch', { name: '付费设置' }).tap()
  await app.getByRole('textbox', { name: '输入数额' }).fill('5')
  await button('确定').tap()
  await app.getByText('5 元').last().waitFor()

  await app.reload()
  await app.getByText('5 元').last().waitFor()
  await app.goBack()
  await button('发布').tap()
  await app.waitForURL(/ucard/)
  // The list has one entry, so a second post would fail the test, too.
  expect(await site.calls('vyapi/com/sendThread')).toMatchObject([
    {
      type: 6,
      title: '雨后的街',
      video_url: expect.stringMatching(/^http.*mp4$/),
      statement: 4,
      statement_content: 'https://example.com/1',
      is_see: 1,
      look_jurisdiction: 1,
      file_pay: 1,
      pay_type: 0,
      pay_amount: 5,
    },
  ])
})

test('a new version waits while a video is sent, unless the member wants it at once', async () => {
  const { app } = await openApp('/pages/index/index', { uid: 1 })
  // Nothing is fetched ahead then.
  await app.addInitScript(() => Object.defineProperty(navigator, 'connection', { value: { saveData: true } }))
  const sending = app.getByRole('progressbar')
  // Never answers, so the upload stays under way to the end of the test.
  await app.route('**/demo/video', () => {})
  await goTo(app, '/packageE/publish/video')
  // An init script runs when a document loads, so `saveData` needs this reload.
  await app.reload()
  const picker = app.waitForEvent('filechooser')
  await app.getByRole('button', { name: '点击拍摄或上传视频' }).tap()
  await (await picker).setFiles(film)
  await sending.waitFor()

  // The page's script is gone and the front document differs, as after a new release.
  await app.route('**/assets/DeclarationPage-*.js', route => route.fulfill({ status: 404 }))
  await app.route(/\?site=[^/]+$/, route => route.fulfill({ contentType: 'text/html', body: 'new' }))
  await tap(app, '内容创作声明')
  await app.getByRole('dialog').getByText('正在上传的内容会丢失').waitFor()
  await tap(app, '取消')
  await app.goBack()
  await sending.waitFor()
})
