import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { useInit } from '@/store/init'
import { checkContentViolation } from './moderation'

const { ask, toast, redirect, sendThread, postAdd } = vi.hoisted(() => ({
  ask: vi.fn(),
  toast: vi.fn(),
  redirect: vi.fn(),
  sendThread: vi.fn(),
  postAdd: vi.fn(),
}))
vi.mock('@/kit/dialogs', () => ({ ask, toast }))
vi.mock('@/kit/navigation', () => ({ redirect, topPage: { value: 'editor' } }))
vi.mock('@/api/com', () => ({ sendThread, postAdd }))

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
  setActivePinia(createPinia())
  ask.mockResolvedValue(true)
})

const refused = { code: 200, msg: 'error', data: { is_ai: 1, info: '含广告', word: '发票' } }
const post = { type: 1, fid: 7, title: '标题', content: '发票' }

test('an ordinary refusal is left to the caller', () => {
  expect(checkContentViolation({ code: 200, msg: 'error', data: { info: '已关闭' } })).toBe(false)
  expect(checkContentViolation({ code: 200, msg: 'error', data: '已关闭' })).toBe(false)
  expect(ask).not.toHaveBeenCalled()
})

test('without reviews by hand the reason and the word are shown', () => {
  expect(checkContentViolation(refused, { post })).toBe(true)
  const content = '您提交的内容违规，请修改后提交\n原因：含广告“发票”'
  expect(ask).toHaveBeenCalledWith(expect.objectContaining({ content, showCancel: false }))
  expect(sendThread).not.toHaveBeenCalled()
})

test.each([
  ['ok', 7, '/packageA/forum-detail/normal?fid=7'],
  ['ok', '', '/packageA/ucard/ucard?forumType=1'],
  ['error', 7, undefined],
])('a review asked for: "%s", forum %j, goes on to %s', async (msg, fid, page) => {
  useInit().config.artificial_audit = '1'
  sendThread.mockResolvedValue({ code: 200, msg, data: { info: '答复' } })
  checkContentViolation(refused, { post: { ...post, fid } })
  await vi.advanceTimersByTimeAsync(1000)
  expect(sendThread).toHaveBeenCalledWith({ ...post, fid, artificial: 1 })
  expect(toast).toHaveBeenCalledWith('答复')
  expect(redirect.mock.lastCall?.[0]).toBe(page)
})

test('a comment is handed in without leaving the page', async () => {
  useInit().config.artificial_audit = 1
  postAdd.mockResolvedValue({ code: 200, msg: 'ok', data: { info: '已提交' } })
  const handedIn = vi.fn()
  checkContentViolation(refused, { comment: { thread_id: 1, content: '发票' }, handedIn })
  await vi.advanceTimersByTimeAsync(1000)
  expect(postAdd).toHaveBeenCalledWith({ thread_id: 1, content: '发票', artificial: 1 })
  expect(handedIn).toHaveBeenCalledOnce()
  expect(redirect).not.toHaveBeenCalled()
})
