import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { question } from '@/kit/dialogs'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import CardRedemption from './CardRedemption.vue'

test('a card counts as redeemed though its answer got lost; its number stays where only the login had expired', async () => {
  await logIn(1)
  mount(CardRedemption)
  const number = page.getByLabelText('卡号')
  const path = 'vyapi/com/conversion_secret_key'
  await number.fill('AB12CD')
  const body = { code: 200, msg: 'error', data: { info: '登录已过期', need_login: 1 } }
  await tellSite('fault', { path, body, times: 1 })
  await page.getByRole('button', { name: '立即兑换' }).click()
  await expect.poll(() => tellSite('calls', { path })).toHaveLength(1)
  await expect.element(number).toHaveValue('AB12CD')

  await logIn(1)
  await tellSite('fault', { path, status: 500, done: true, times: 1 })
  await page.getByRole('button', { name: '立即兑换' }).click()
  await expect.poll(() => question.value?.content).toBe('提交成功')
  question.value?.answer(true)
  await expect.element(number).toHaveValue('')
})
