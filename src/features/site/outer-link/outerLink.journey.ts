import { expect, inject, test } from 'vitest'
import { openApp, tap } from '../../../../test/openApp'

const body = `<a href="/next">下一页</a>
<script>
  try { document.write(parent.localStorage.length) } catch { document.write('看不到应用') }
</script>`

test('an outside page opens when the visitor wants it, reaches nothing of the app, and "back" leaves it however far it has gone', async () => {
  const { app } = await openApp('/packageA/about-us/license-center')
  await app
    .context()
    .route('https://outside.cn/**', route => route.fulfill({ contentType: 'text/html;charset=utf-8', body }))
  const open = () =>
    app.evaluate(() => (location.hash = '/packageB/publish/outer-link?url=https://outside.cn/a?b=1&c=2'))
  await open()
  await tap(app, '取消')
  await expect.poll(() => app.url()).toContain('license-center')
  expect(await app.locator('iframe').count()).toBe(0)

  await open()
  await tap(app, '继续前往')
  await app.getByRole('heading', { name: 'outside.cn' }).waitFor()
  const frame = app.frameLocator('iframe')
  await frame.getByText('看不到应用').waitFor()
  expect(await app.locator('iframe').boundingBox()).toMatchObject({ y: 44, height: 800 })
  expect(app.frames()[1]?.url()).toBe('https://outside.cn/a?b=1&c=2')
  await frame.getByText('下一页').click()
  await expect.poll(() => app.frames()[1]?.url()).toBe('https://outside.cn/next')
  await frame.locator('body').evaluate(async () => {
    // Browsers keep 50 entries: the app's own are gone then.
    for (let step = 0; step < 60; step++) {
      location.hash = String(step)
      await new Promise(resolve => setTimeout(resolve, 10))
    }
  })

  await app.getByRole('button', { name: '返回' }).click()
  await app.getByRole('heading', { name: '证照中心' }).waitFor()
  await expect.poll(() => app.url()).toContain('license-center')
  await app.reload()
  await app.getByRole('heading', { name: '证照中心' }).waitFor()
})

test.each([
  ['an outside page, with a way into the browser', 'https://outside.cn/a', '浏览器打开'],
  ['a page of the app inside it', `${inject('appAddress')}#/packageA/about-us/license-center`, '证照中心'],
])('an advert leads at once to %s', async (_, url, shown) => {
  const data = [{ id: 1, pic: 'data:,', link_url: { url } }]
  const { app } = await openApp('/packageB/group/list', {
    prepare: site => site.post('fault', { path: 'vyapi/adv/adv', body: { code: 200, msg: 'ok', data } }),
  })
  await app.context().route('https://outside.cn/**', route => route.fulfill({ body }))
  await tap(app, '查看广告')
  await app.getByText(shown).last().waitFor()
})
