import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { noReply, okReply } from '@/api/reply'
import { navToUCard } from './ucardHelper'

const { userCard, toast, push } = vi.hoisted(() => ({ userCard: vi.fn(), toast: vi.fn(), push: vi.fn() }))
vi.mock('@/api/user', () => ({ userCard }))
vi.mock('@/kit/dialogs', () => ({ toast, showLoading: vi.fn(), hideLoading: vi.fn() }))
vi.mock('@/kit/navigation', () => ({ push, topPage: { value: 'post' } }))

const card = '/packageA/ucard/ucard?id=5'
test.each([
  [5, undefined, okReply({}), card, undefined],
  [5, '0', okReply({}), card, undefined],
  [5, '3', okReply({}), undefined, undefined],
  [5, undefined, noReply(''), undefined, '用户已被禁用'],
  ['', undefined, okReply({}), undefined, '用户不存在'],
])('member %j, anonymous %j, answer %j: opens %s, says %s', async (uid, nameless, reply, page, text) => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  userCard.mockResolvedValue(reply)
  await navToUCard(uid, { nameless })
  expect(push.mock.lastCall?.[0]).toBe(page)
  expect(toast.mock.lastCall?.[0]).toBe(text)
})
