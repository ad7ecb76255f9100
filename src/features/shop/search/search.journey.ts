import { expect, test } from 'vitest'
import { openApp } from '../../../../test/openApp'

test('the order takes along what was typed, and after a failure the same word can be searched again', async () => {
  const { app, site } = await openApp('/packageC/columnsList/columnsList')
  const shown = (text: string) => app.getByRole('tabpanel', { name: '价格' }).getByText(text).first()
  await app.getByRole('searchbox').fill('地理')
  await app.getByRole('tab', { name: '价格' }).click()
  await shown('睡前地理').waitFor()
  expect(await shown('三百天晨读').count()).toBe(0)

  const path = 'columnapi/column_api/search'
  await site.post('fault', { path, status: 500 })
  await app.getByRole('searchbox').fill('晨读')
  await shown('网络繁忙').waitFor()
  await site.post('fault', { path })
  await app.getByRole('button', { name: '搜索', exact: true }).click()
  await shown('三百天晨读').waitFor()
})
