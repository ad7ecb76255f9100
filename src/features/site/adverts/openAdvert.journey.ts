import { expect, test } from 'vitest'
import { openApp } from '../../../../test/openApp'

const openWith = (fault: object) =>
  openApp('', { prepare: site => site.post('fault', { path: 'vyapi/adv/get_open_adv', ...fault }) })

const answer = (advert: object | null) => ({ body: { code: 200, msg: 'ok', data: advert } })

test('the app opens on its advert, which leads to a page above the home tab', async () => {
  const link = { url: '/packageA/post-page/post-page?id=1' }
  const { app } = await openWith(answer({ status: 1, time: 60, url: link }))
  await app.getByRole('button', { name: /^\d+秒跳过$/ }).waitFor()
  await app.getByRole('button', { name: '查看广告' }).click()
  await app.waitForURL(/post-page\?id=1/)
  await app.goBack()
  await app.getByRole('navigation').getByRole('button', { name: '首页' }).waitFor()
  expect(app.url()).toContain('/pages/index/index')
})

test('an advert that another page has covered is over soon after', async () => {
  const { app } = await openWith(answer({ status: 1, time: 8 }))
  await app.getByRole('button', { name: '秒跳过' }).waitFor()
  await app.evaluate(() => (location.hash = '/packageA/about-us/about-us'))
  await app.waitForTimeout(8500)
  await app.goBack()
  await app.waitForURL(/pages\/index\/index/)
})

test.each([
  ['fails', { status: 500 }],
  ['answers nothing', answer(null)],
  ['is too slow', { delay: 60_000 }],
  ['gives an odd time', answer({ status: 1, time: 1.5 })],
])('the home tab comes when the advert call %s', async (_how, fault) => {
  const { app } = await openWith(fault)
  await app.waitForURL(/pages\/index\/index/)
})
