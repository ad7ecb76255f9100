/*
 * Mounts the settings page in a browser and has the site refuse the first change of language, to
 * check that row and store change only after an accepted reply.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { useAi } from '@/store/ai'
import AiSettings from './AiSettings.vue'

test('a language holds once the back end has taken it', async () => {
  await logIn(1)
  mount(AiSettings)
  // The refusal comes with HTTP 200 and sits in the body's code; it holds for one request, so the
  // second choice succeeds.
  await tellSite('fault', { path: 'vyapi/user/setUserLanguage', status: 200, body: { code: 500 }, times: 1 })
  const row = page.getByRole('button', { name: '翻译语言偏好' })
  const choose = async () => {
    await row.click()
    await page.getByRole('button', { name: 'English', exact: true }).click()
  }
  await choose()
  expect(useAi().isFirstTranslate).toBe(true)
  await expect.element(row).not.toHaveTextContent('English')
  await choose()
  await expect.element(row).toHaveTextContent('English')
  expect(useAi().isFirstTranslate).toBe(false)
})
