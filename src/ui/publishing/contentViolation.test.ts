import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { noReply, okReply } from '@/api/reply'
import { useInit } from '@/store/init'
import { checkContentViolation } from './contentViolation'

const { ask, toast } = vi.hoisted(() => ({ ask: vi.fn(), toast: vi.fn() }))
vi.mock('@/kit/dialogs', () => ({ ask, toast }))

beforeEach(() => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  ask.mockResolvedValue(true)
})

const refused = { code: 200, msg: 'error', data: { is_ai: 1, info: '含广告', word: '发票' } }

test('an ordinary refusal is left to the caller', () => {
  expect(checkContentViolation({ code: 200, msg: 'error', data: { info: '已关闭' } })).toBe(false)
  expect(checkContentViolation({ code: 200, msg: 'error', data: '已关闭' })).toBe(false)
  expect(ask).not.toHaveBeenCalled()
})

test('without reviews by hand the reason and the word are shown', () => {
  const handIn = vi.fn()
  expect(checkContentViolation(refused, { handIn, handedIn: vi.fn() })).toBe(true)
  const content = '您提交的内容违规，请修改后提交\n原因：含广告“发票”'
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ content, showCancel: false }))
  expect(handIn).not.toHaveBeenCalled()
})

test.each([
  [okReply({ info: '答复' }), 1],
  [noReply('答复'), 0],
])('a review asked for and answered with %j ends the writing %i times', async (reply, times) => {
  useInit().config.artificial_audit = times ? '1' : 1
  const handedIn = vi.fn()
  const handIn = vi.fn().mockResolvedValue(reply)
  checkContentViolation(refused, { handIn, handedIn })
  await expect.poll(() => toast).toHaveBeenCalledWith('答复')
  expect(handedIn).toHaveBeenCalledTimes(times)
})
