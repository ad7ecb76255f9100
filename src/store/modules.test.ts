import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { clearStorage, phoneItem } from '@/kit/storage'
import { useAi } from './ai'
import { useInit } from './init'
import { keptUntilLogout, useCache } from './keptUntilLogout'
import { countUnread } from './messages'
import { useStore } from './root'

beforeEach(() => {
  clearStorage()
  setActivePinia(createPinia())
  vi.useFakeTimers()
  return () => vi.useRealTimers()
})

test('of 51 rules the one that was not looked at for longest is dropped, and nothing else', () => {
  keptUntilLogout('officialClass').set(3)
  for (let id = 1; id <= 50; id++) {
    vi.advanceTimersByTime(1)
    keptUntilLogout(`rules-${id}`).set(`${id}`)
  }
  vi.advanceTimersByTime(1)
  expect(keptUntilLogout('rules-1').get()).toBe('1')
  vi.advanceTimersByTime(1)
  keptUntilLogout('rules-51').set('51')
  expect([1, 2, 3, 51].map(id => keptUntilLogout(`rules-${id}`).get())).toEqual(['1', undefined, '3', '51'])
  expect(keptUntilLogout('officialClass').get()).toBe(3)
})

test('copies expire', () => {
  const copy = keptUntilLogout('post-1')
  copy.set({ ai_abstract: '早' }, 1)
  copy.add({ commentList: [] })
  keptUntilLogout('userClass').set(1, 1)
  vi.advanceTimersByTime(1000)
  expect([copy.get(), keptUntilLogout('userClass').get()]).toEqual([
    { ai_abstract: '早', commentList: [] },
    undefined,
  ])
})

test('the AI answers every three seconds and ten times an hour', () => {
  const ai = useAi()
  const ask = () => ai.getUseAiPower('tag') === true && (ai.updateUseAiPower('tag'), true)
  expect([ask(), ask()]).toEqual([true, false])
  for (let time = 2; time <= 10; time++) {
    vi.advanceTimersByTime(3000)
    expect(ask()).toBe(true)
  }
  vi.advanceTimersByTime(3000)
  expect(ask()).toBe(false)
  vi.advanceTimersByTime(3_600_000 - 30_000)
  expect(ask()).toBe(true)
})

test('what another window has set or kept stays when this one saves', () => {
  const ai = useAi()
  keptUntilLogout('rules-1').set('1')
  for (const [key, value] of Object.entries({
    ai: { translateSource: 'Chinese' },
    cache: [{ name: 'ticket-5', value: 'code', lastTime: Date.now(), time: Date.now() + 1000 }],
  })) {
    phoneItem(key).set(value)
    window.dispatchEvent(new StorageEvent('storage', { key }))
  }
  vi.advanceTimersByTime(200)
  ai.save()
  useCache().save()
  expect(phoneItem('ai').get()).toMatchObject({ translateSource: 'Chinese', tabRecommend: true })
  expect(phoneItem('cache').get()).toMatchObject([{ name: 'ticket-5' }, { name: 'rules-1' }])
})

test('unread messages are summed up', () => {
  const message = {
    follow_count: '3',
    reply_count: 2,
    message: { is_read: 1 },
    im_count: 120,
    at_message: { is_read: 9 },
  }
  expect(countUnread(message)).toBe(126)
  expect(countUnread({})).toBe(0)
})

test.each([
  ['1', 2, 1],
  ['0', 2, 0],
  ['1', 1, 0],
] as const)(
  'with private messages at %s, a welcome from member %i counts as %i unread',
  (im_open, uid, count) => {
    const store = useStore()
    useInit().config.im_open = im_open
    store.userInfo = { uid: 1 }
    store.messages = { message_register: { title: '欢迎', user: { uid, nickname: '', avatar: '' } } }
    expect(store.messageCount).toBe(count)
  },
)
