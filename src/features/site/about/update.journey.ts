import { expect, test } from 'vitest'
import { type DemoSite, openApp, says, tap } from '../../../../test/openApp'

const release = (site: DemoSite, version: string, upgrade_way: number) =>
  site.post('fault', {
    path: 'commonapi/index/get_app_version',
    body: {
      code: 200,
      msg: 'ok',
      data: { version, upgrade_way, remark: '图片打开得更快', platform: 2, url: 'https://example.com/' },
    },
  })

test('a forced update stays over the home tab until it is installed', async () => {
  const { app, site } = await openApp('/pages/index/index', {
    installed: true,
    prepare: site => release(site, '1.2.0', 0),
  })
  const update = app.getByRole('dialog', { name: '发现新版本1.2.0' })
  await update.getByText('图片打开得更快').waitFor()
  for (const _ of '12') {
    await app.goBack()
    await app.waitForTimeout(300)
  }
  await expect.poll(() => update.getByRole('button').allInnerTexts()).toEqual(['立即更新'])

  // As if it had been installed meanwhile.
  await release(site, '1.0.0', 0)
  await app.reload()
  await app.waitForURL(/index$/)
})

test('the about page tells what a tap on the version has found', async () => {
  const { app, site } = await openApp('/packageA/about-us/about-us', { installed: true })
  const check = app.getByRole('button', { name: '检查新版本' })
  await site.post('fault', { path: 'commonapi/index/get_app_version', status: 500 })
  await tap(app, check)
  await says(app, '网络繁忙')
  await release(site, '1.0.0', 1)
  await tap(app, check)
  await says(app, '当前已是最新版本')
  await release(site, '1.0.1', 1)
  await tap(app, check)
  // After a reload the news is still there, over the same page, and comes only once.
  await app.getByRole('button', { name: '稍后再说' }).waitFor()
  await app.reload()
  await app.getByText('检查新版本').waitFor()
  await app.getByRole('button', { name: '稍后再说' }).click()
  await app.waitForURL(/about-us$/)
})
