import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { noReply, okReply } from '@/api/reply'
import { navToUCard } from './ucardHelper'

const { userCard, toast, push, but } = vi.hoisted(() => ({
  userCard: vi.fn(),
  toast: vi.fn(),
  push: vi.fn(),
  but: (given: object) => async (real: () => Promise<object>) => ({ ...(await real()), ...given }),
}))
vi.mock('@/api/members', but({ userCard }))
vi.mock('@/kit/dialogs', but({ toast }))
vi.mock('@/kit/navigation', but({ push }))
setActivePinia(createPinia())

const card = '/packageA/ucard/ucard?id=5'
test.each([
  [5, okReply({}), card, undefined],
  [5, noReply(''), undefined, '用户已被禁用'],
  ['', okReply({}), undefined, '用户不存在'],
])('member %j, answer %j: opens %s, says %s', async (uid, reply, page, text) => {
  vi.clearAllMocks()
  setActivePinia(createPinia())
  userCard.mockResolvedValue(reply)
  await navToUCard(uid)
  expect(push.mock.lastCall?.[0]).toBe(page)
  expect(toast.mock.lastCall?.[0]).toBe(text)
})
