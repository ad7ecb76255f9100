/*
 * Runs the general request functions, the toast and the date formatter against a faked `fetch`, so
 * that what is tested is what callers and members notice: replies, toasts, login pages and
 * headers. Storage, the toast and the queued answers are shared by all tests and are emptied
 * before each one. Within a test, the order of calls matters, because each call uses up the next
 * queued answer.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { dialogs, toast } from '@/kit/dialogs'
import { setItem } from '@/kit/storage'
import { api, date } from './api'
import { connectLogin } from './loginWatch'
import { infoOf } from './reply'

const fetch = vi.fn<typeof globalThis.fetch>()
const reply = (data: unknown, msg = 'ok') => Response.json({ code: 200, msg, data })

beforeEach(() => {
  localStorage.clear()
  dialogs.toast = undefined
  vi.stubGlobal('fetch', fetch.mockReset())
})
afterEach(() => vi.unstubAllGlobals())

test('never fails: no good answer gives an empty reply and a toast', async () => {
  // The first call meets a failed connection, the second a status of 500. Both end as `{}`, and
  // `msg: false` keeps the first one silent.
  fetch
    .mockRejectedValueOnce(new TypeError('offline'))
    .mockResolvedValueOnce(new Response('{}', { status: 500 }))
  expect(await api.get('/payapi/Index/get_my_wallet', {}, { msg: false })).toEqual({})
  expect(dialogs.toast).toBeUndefined()
  expect(await api.get('/payapi/Index/get_my_wallet')).toEqual({})
  expect(dialogs.toast).toEqual({ text: '网络繁忙', mask: true })
})

test('a guest who taps twice gets one login page, and no call is made', async () => {
  const navToLoginUrl = vi.fn()
  connectLogin({ logout() {}, navToLoginUrl })
  const buy = () => api.post('/ebapi/auth_api/set_cart', {}, { auth: 1 })
  expect(await Promise.all([buy(), buy()])).toEqual([false, false])
  // Polled, since the login page may open after both calls have resolved. One entry in the list
  // means that the second tap opened nothing.
  await expect.poll(() => navToLoginUrl.mock.calls).toEqual([[false]])
  expect(fetch).not.toHaveBeenCalled()
})

test('copies differ by what was asked', async () => {
  const page = (page: number) => api.get('/ebapi/goods', { page }, { cache: true, cacheTime: 60 })
  // Three answers serve four calls: the refusal isn't kept, so page 1 is asked for again and
  // brings "one", page 2 brings "two", and the last call gets the copy of page 1.
  fetch
    .mockResolvedValueOnce(reply('busy', 'error'))
    .mockResolvedValueOnce(reply('one'))
    .mockResolvedValueOnce(reply('two'))
  await page(1)
  expect([await page(1), await page(2), await page(1)]).toMatchObject([
    { data: 'one' },
    { data: 'two' },
    { data: 'one' },
  ])
})

test('tokens go to the back end alone', async () => {
  setItem('token', 't1')
  fetch.mockImplementation(async () => reply(1))
  await api.post('/a')
  await api.post2('https://elsewhere.example/a')
  const headers = fetch.mock.calls.map(([, options]) => options?.headers)
  expect(headers).toEqual([
    { 'Content-Type': 'application/json', 'Access-Token': 't1', 'Platform-Token': expect.any(String) },
    { 'Content-Type': 'application/json' },
  ])
})

test('the loading indicator stays until the last call has ended', async () => {
  // Holds the resolver of each request, so that the test decides when each call ends.
  const answers: ((response: Response) => void)[] = []
  fetch.mockImplementation(() => new Promise(resolve => answers.push(resolve)))
  const calls = [1, 2].map(() => api.post('/a', {}, { showLoading: true }))
  answers[0]?.(reply(1))
  await calls[0]
  expect(dialogs.loading).toEqual({ title: '加载中', mask: false })
  answers[1]?.(reply(1))
  await calls[1]
  expect(dialogs.loading).toBeUndefined()
})

test('shows what the back end says, and nothing for nothing', () => {
  toast(infoOf({ data: '' }))
  toast(infoOf({ data: null }))
  expect(dialogs.toast).toBeUndefined()
  toast(infoOf({ data: { info: '已保存' } }))
  expect(dialogs.toast?.text).toBe('已保存')
})

test('dates', () => {
  // Months count from 0 in the constructor, so 0 is January. Building the time from local parts
  // makes the result the same in every time zone.
  expect(date('Y-m-d H:i:s', new Date(2024, 0, 5, 9, 7, 3).getTime())).toBe('2024-01-05 09:07:03')
})
