import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { clearStorage } from '@/kit/storage'
import { useAi } from './ai'
import { useCache } from './cache'
import { useInit } from './init'
import { countUnread } from './messages'
import { useStore } from './root'

beforeEach(() => {
  clearStorage()
  setActivePinia(createPinia())
  vi.useFakeTimers()
  return () => vi.useRealTimers()
})

test('of 51 pages the one that was not looked at for longest is dropped', () => {
  const cache = useCache()
  for (let page = 1; page <= 50; page++) {
    cache.set({ name: `post-${page}`, value: page })
    vi.advanceTimersByTime(1)
  }
  expect(cache.get('post-1')).toBe(1)
  cache.set({ name: 'post-51', value: 51 })
  expect([1, 2, 3, 51].map(page => cache.get(`post-${page}`))).toEqual([1, undefined, 3, 51])
})

test('cached pages expire, and a member leaves only what belongs to the phone', () => {
  const cache = useCache()
  cache.set({ name: 'short', value: 1, time: 1000 })
  cache.set({ name: 'post-1', key: 'postDetail', value: 1, time: -1 })
  cache.set({ name: 'post-1', key: 'commentList', value: 2, time: -1 })
  cache.set({ name: 'site', value: 3, type: 'system' })
  vi.advanceTimersByTime(1000)
  expect([cache.get('short'), cache.get('post-1')]).toEqual([undefined, { postDetail: 1, commentList: 2 }])
  useStore().logout()
  expect([cache.get('post-1'), cache.get('site')]).toEqual([undefined, 3])
})

test('a card hands its post to the post page, once', () => {
  const cache = useCache()
  cache.setTempCache({ postDetail: 1 })
  expect(cache.get('score')).toBeUndefined()
  expect(cache.get('post-1')).toEqual({ postDetail: 1 })
  expect(cache.get('post-1')).toBeUndefined()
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

test('pages keep their last state, the ten newest names of them', () => {
  const { setPageCache, getPageCache } = useStore()
  for (let page = 1; page <= 11; page++) setPageCache({ name: `page${page}`, key: 'list', value: [page] })
  setPageCache({ name: 'page2', key: 'tab', value: 1 })
  expect([1, 2, 11].map(page => getPageCache(`page${page}`))).toEqual([
    undefined,
    { list: [2], tab: 1 },
    { list: [11] },
  ])
})
