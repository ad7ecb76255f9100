/*
 * Runs the review queue in a browser and reloads it halfway through a refusal: the tick and the
 * typed reason must both come back.
 */
import { expect, test } from 'vitest'
import { openApp } from '../../../../test/openApp'

test('ticks in a queue and the words of a refusal are there again after a reload', async () => {
  const { app } = await openApp('/user/admin/review', { uid: 37 })
  const ticks = app.getByRole('checkbox', { name: '选择' })
  await ticks.nth(1).click()
  await app.getByText('已选1条').waitFor()
  await app.getByRole('button', { name: '驳回' }).first().click()
  await app.getByPlaceholder('请输入驳回理由').fill('图片看不清')
  // The reload has to wait until the words are in localStorage, or it could come before they are
  // kept.
  await expect.poll(() => app.evaluate(() => JSON.stringify(localStorage))).toContain('图片看不清')
  await app.reload()
  await app.getByText('已选1条').waitFor()
  await app.getByRole('button', { name: '驳回' }).first().click()
  await expect.poll(() => app.getByPlaceholder('请输入驳回理由').inputValue()).toBe('图片看不清')
})
