import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { joinApplications } from '@/store/joinApplications'
import { mount } from '../../../test/mount'
import { logIn, tellSite } from '../../../test/site'
import { told } from '../../../test/toasts'
import JoinBlock from './JoinBlock.vue'

test('an application waits only once the forum has it, whatever was lost or refused before', async () => {
  await logIn(31)
  const close = vi.fn()
  mount(JoinBlock, { fid: 9, close })
  const reason = page.getByLabelText('申请理由')
  await reason.fill('想学木工')
  const path = 'vyapi/com/applyJoinForum'
  const send = async (fault: object, answer: string) => {
    await tellSite('fault', { path, times: 1, ...fault })
    await page.getByRole('button', { name: '提交申请' }).click()
    await told(answer)
  }

  await send({ status: 500 }, '网络繁忙')
  await send({ refuse: '申请理由不能少于5个字' }, '申请理由不能少于5个字')
  await expect.element(reason).toHaveValue('想学木工')
  expect(joinApplications.has(9)).toBe(false)

  await send({ status: 500, done: true }, '申请已提交')
  await expect.poll(() => close.mock.calls.length).toBe(1)
  expect(joinApplications.has(9)).toBe(true)
})
