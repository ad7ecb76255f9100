import { expect, test, vi } from 'vitest'
import { navToUCard } from './ucardHelper'

const { userCard, toast, push } = vi.hoisted(() => ({ userCard: vi.fn(), toast: vi.fn(), push: vi.fn() }))
vi.mock('@/api/user', () => ({ userCard }))
vi.mock('@/kit/dialogs', () => ({ toast, showLoading: vi.fn(), hideLoading: vi.fn() }))
vi.mock('@/kit/navigation', () => ({ push, topPage: { value: 'post' } }))

const card = '/packageA/ucard/ucard?id=5'
test.each([
  [5, undefined, 'ok', card, undefined],
  [5, '0', 'ok', card, undefined],
  [5, '3', 'ok', undefined, undefined],
  [5, undefined, 'error', undefined, '用户已被禁用'],
  ['', undefined, 'ok', undefined, '用户不存在'],
])('member %j, anonymous %j, answer "%s": opens %s, says %s', async (uid, nameless, msg, page, text) => {
  vi.clearAllMocks()
  userCard.mockResolvedValue({ code: 200, msg, data: null })
  await navToUCard(uid, { nameless })
  expect(push.mock.lastCall?.[0]).toBe(page)
  expect(toast.mock.lastCall?.[0]).toBe(text)
})
