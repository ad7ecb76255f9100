import { expect, test } from 'vitest'
import { type DemoSite, openApp, says, tap } from '../../../../test/openApp'

test('a post is shared to a chat, with every way to leave it, as a link and as a poster', async () => {
  const { app, site } = await openApp('/packageA/post-page/post-page?id=6', { uid: 1 })
  const choose = async (name: string) => {
    await app.locator('footer').last().getByRole('button', { name: '分享' }).click()
    await app.getByRole('dialog', { name: '分享' }).getByRole('button', { name }).click()
  }
  const counted = async () => (await site.calls('commonapi/system/shareCount')).length

  for (const [way, told] of [
    ['取消', undefined],
    ['失败', '分享失败'],
    ['完成', '分享成功'],
  ] as const) {
    await choose('微信好友')
    const chat = app.getByRole('dialog').filter({ hasText: '微信好友（演示）' })
    await chat.getByText(/post-page\?id=6&h5guide=1&code=LT00001/).waitFor()
    await chat.getByRole('button', { name: way }).click()
    if (told) await says(app, told)
    await expect.poll(() => counted()).toBe(way === '完成' ? 1 : 0)
  }

  await choose('复制链接')
  await says(app, '复制链接成功')

  await site.post('fault', { path: 'vyapi/com/getShareContent', refuse: '海报已关闭', times: 1 })
  await choose('生成海报')
  await says(app, '海报已关闭')
  await choose('生成海报')
  const download = app.waitForEvent('download')
  await app.getByRole('dialog', { name: '海报' }).getByRole('button', { name: '保存' }).click()
  expect((await download).suggestedFilename()).toBe('海报.jpg')
  await says(app, '保存成功')
})

test('a shared link invites a browser to the app where the site wants it', async () => {
  const prepare = (site: DemoSite) => site.post('config', { app_set_h5: 1 })
  const link = '/packageA/post-page/post-page?id=1&h5guide=1'
  const { app, site } = await openApp(link, { prepare })
  await tap(app, '打开App')
  await app.waitForURL(/h5-guide-app/)
  const phone = await openApp(link, { on: site, installed: true })
  await phone.app.getByRole('button', { name: '更多操作' }).waitFor()
  expect(await phone.app.getByText('打开App').count()).toBe(0)
})
