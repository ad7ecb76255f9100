import { expect, test } from 'vitest'
import { openApp } from '../../test/openApp'

test('tabs, pages above them, back, reload and a copied address', async () => {
  const { app } = await openApp('/pages/index/index')
  await app.getByRole('button', { name: '消息' }).click()
  await app.getByRole('heading', { name: '消息' }).waitFor()
  expect(app.url()).toContain('#/pages/message-page/index')

  await app.evaluate(() => (location.hash = '/packageA/search/search?keyword=100%25'))
  await app.getByRole('heading', { name: '搜索' }).waitFor()
  await app.reload()
  await app.getByRole('heading', { name: '搜索' }).waitFor()
  await app.goBack()
  await app.getByRole('heading', { name: '消息' }).waitFor()

  await app.evaluate(() => (location.hash = '/no/such-page'))
  await app.getByText('请检查地址是否正确').waitFor()
  await app.getByRole('button', { name: '返回' }).last().click()
  await app.getByRole('heading', { name: '消息' }).waitFor()
})
