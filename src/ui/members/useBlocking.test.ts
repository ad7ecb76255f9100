import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { doBlack } from '@/api/members'
import { question } from '@/kit/dialogs'
import { tell, topPage } from '@/kit/navigation'
import { mount } from '../../../test/mount'
import { logIn, tellSite } from '../../../test/site'
import MixShare from '../sheets/MixShare.vue'

test('the panel knows who was blocked on another page, or by a call whose answer got lost', async () => {
  await logIn(1)
  const panel = mount(MixShare, { uid: 5, name: '阿布' })
  panel.open()
  const block = page.getByRole('button', { name: '拉黑', exact: true })
  const letOff = page.getByRole('button', { name: '解除拉黑' })
  await expect.element(block).toBeVisible()

  await doBlack.opened({ uid: 5 })
  if (topPage.value) tell(topPage.value, 'show')
  await expect.element(letOff).toBeVisible()

  await tellSite('fault', { path: 'vyapi/common/doBlack', status: 502, times: 1 })
  await letOff.click()
  await expect.poll(() => question.value?.content).toBe('将" 阿布 "解除拉黑')
  await tellSite('fault', {
    path: 'vyapi/common/Blacklist',
    body: { code: 200, msg: 'ok', data: [] },
  })
  question.value?.answer(true)
  panel.open()
  await expect.element(block).toBeVisible()
})
