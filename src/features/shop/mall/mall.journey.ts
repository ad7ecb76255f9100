import { expect, test } from 'vitest'
import { frontPage, openApp, tap } from '../../../../test/openApp'

const mall = '/pages/mix-mall/index/index'

test('the mall opens with what it showed last, and a lost page of goods is asked for again', async () => {
  const { app, site } = await openApp(mall)
  const page = () => frontPage(app)
  const goods = page().getByRole('button', { name: /手冲咖啡壶 / })
  await goods.waitFor()

  const late = ['ebapi/public_api/get_store_set', 'ebapi/store_api/get_product_list']
  for (const path of late) await site.post('fault', { path, delay: 60_000 })
  await app.reload()
  await page().getByRole('tab', { name: '新到' }).waitFor()
  await goods.waitFor()

  for (const path of late) await site.post('answer', { path })
  await site.post('fault', { path: late[1], status: 500 })
  await page().getByRole('tab', { name: '新到' }).click()
  const retry = page().getByRole('button', { name: '重试' })
  await retry.waitFor()
  await site.post('fault', { path: late[1] })
  await retry.click()
  await page()
    .getByRole('button', { name: /水彩本/ })
    .waitFor()
})

test('a second tap on 价格 turns the order, and it is found again after a look at the goods', async () => {
  const { app } = await openApp('/packageB/product/list?sid=2')
  const page = () => frontPage(app)
  const shown = () => page().locator('[role=tabpanel]:not([inert]) .card')
  const first = () => shown().first().innerText()
  const price = page().getByRole('tab', { name: '价格' })
  await price.click()
  await expect.poll(first).toContain('￥35.00')
  await tap(app, price)
  await expect.poll(first).toContain('￥329.00')
  await shown().first().click()
  await page().getByRole('heading', { name: '登山背包 30升' }).waitFor()
  await app.goBack()
  await expect.poll(first).toContain('￥329.00')
})

test('the page of goods is fetched before anybody taps them', async () => {
  const { app } = await openApp('/pages/mix-mall/index/index')
  const isThere = () =>
    app.evaluate(() =>
      performance.getEntriesByType('resource').some(({ name }) => /\/goods-.+js$/.test(name)),
    )
  await expect.poll(isThere).toBe(true)
})
