/*
 * Runs the real request code against a replaced `fetch` that hands out prepared replies in order,
 * with fake timers and a spied toast. A test queues its replies, makes calls, then checks what was
 * sent, kept, toasted or opened. `connectLogin` puts mocks where the app's start, logout and login
 * page belong. The login page comes with a delay, so tests move the clock by 800 ms before
 * counting its calls. Storage and mocks start afresh for each test, but the opened pages carry
 * over.
 */
import { loginEnd, loginToken } from '@/api/session'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { toast } from '@/kit/dialogs'
import { push, startNavigation } from '@/kit/navigation'
import { stored } from './call'
import { type HttpRequest, type Path, request } from './http'
import { connectLogin, openLoginPage } from './loginWatch'
import { baseUrl } from './settings'
import { clearStorageKeep } from './wipes'
import readme from '../../README.md?raw'

vi.mock('@/kit/dialogs', { spy: true })

const ok = { code: 200, msg: 'ok', data: 1 }
const loginNeeded = { code: 200, msg: 'error', data: { info: '请先登录', need_login: 1 } }

/**
 * Still runs the real wipe, so that a test can go on after a logout and meet the next refusal as a
 * guest.
 */
const logout = vi.fn(clearStorageKeep)
const isStarting = vi.fn(() => false)
const navToLoginUrl = vi.fn()
const fetch = vi.fn<typeof globalThis.fetch>()

const get = (url: Path, data?: object, further?: Partial<HttpRequest>) => request({ ...further, url, data })
const post = (url: Path, data: object, further: Partial<HttpRequest>) =>
  get(url, data, { ...further, method: 'POST' })

/** Without a date, the app would ask for the time, and get the next answer. */
const headers = { date: new Date().toUTCString() }
/**
 * Queues one reply per fetch, token fetches included, so the order must match the order of
 * sending. The response is built only when fetched, as a body can be read just once.
 */
const answer = (...replies: unknown[]) => {
  for (const reply of replies) fetch.mockImplementationOnce(async () => Response.json(reply, { headers }))
}
const sentHeaders = (call: number) => new Headers(fetch.mock.calls[call]?.[1]?.headers)
const toasts = () => vi.mocked(toast).mock.calls.map(([text]) => text)

/**
 * The end is counted in seconds, while `Date.now()` gives milliseconds. Call it within a test,
 * where the clock is already the fake one.
 */
function logIn(secondsLeft = 3600) {
  loginToken.set('t1')
  loginEnd.set(Math.floor(Date.now() / 1000) + secondsLeft)
}

beforeEach(() => {
  localStorage.clear()
  vi.clearAllMocks()
  vi.useFakeTimers()
  vi.stubGlobal('fetch', fetch.mockReset())
  connectLogin({ isStarting, logout, navToLoginUrl })
})
afterEach(async () => {
  // Lets a login page that is still due come now, while the timers are fake, so that it can't
  // reach into the next test.
  await vi.runAllTimersAsync()
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('tells who asks, and fetches a token for each guarded call, which is not sent without', async () => {
  const token = (csrf_token: string) => ({ ...ok, data: { csrf_token } })
  // Fetches 0 to 5: the guest's read, token a, its post, token b, its post, and a token answer
  // without a token.
  answer(ok, token('a'), ok, token('b'), ok, { code: 200, msg: 'error' })
  await get('/vyapi/com/threadInfo', { id: 5, type: undefined, word: '' })
  expect(String(fetch.mock.calls[0]?.[0])).toBe(`${baseUrl}/vyapi/com/threadInfo?id=5&word=`)
  expect(sentHeaders(0).get('Access-Token')).toBe('undefined')
  expect(sentHeaders(0).has('X-CSRF-TOKEN')).toBe(false)
  logIn()
  await post('/vyapi/com/postAdd', {}, { csrf: true })
  await post('/vyapi/com/postAdd', {}, { csrf: true })
  expect(sentHeaders(2).get('Access-Token')).toBe('t1')
  expect([2, 4].map(call => sentHeaders(call).get('X-CSRF-TOKEN'))).toEqual(['a', 'b'])
  await expect(post('/vyapi/com/postAdd', {}, { csrf: true })).rejects.toThrow()
  // The sixth fetch is the failed token request; a seventh would mean that the guarded post went
  // out without its token.
  expect(fetch).toHaveBeenCalledTimes(6)
  // Back ends at another address allow the headers that operators read of, and no others.
  const names = fetch.mock.calls.flatMap((_, call) => [...sentHeaders(call).keys()])
  for (const name of new Set(names)) expect(readme.toLowerCase()).toContain(name)
})

test('keeps only good answers, and none for the next member', async () => {
  const read = stored<{ uni: number }, { id: number }>('/vyapi/com/forumIndex', {
    cache: ({ uni }) => ({ cacheTime: 600, uni }),
  })
  const tea = { ...ok, data: { id: 2 } }
  answer(
    { ...ok, msg: 'error', data: '稍后再试' },
    { ...ok, data: '版块已关闭' },
    { ...ok, data: { id: 1 } },
    tea,
  )
  // The first two answers are refusals and must not be kept, so the third read still fetches and
  // gets id 1. The fourth finds the stored copy. With `uni: 2` a fetch is due again, which makes
  // four.
  await read({ uni: 1 })
  await read({ uni: 1 })
  for (let time = 0; time < 2; time++) expect(await read({ uni: 1 })).toMatchObject({ data: { id: 1 } })
  expect(await read({ uni: 2 })).toMatchObject(tea)
  expect(fetch).toHaveBeenCalledTimes(4)

  answer(tea, tea)
  // The login comes between the guest's question and its answer. That answer must not be stored,
  // so the member's own read fetches once more: 4 + 2 = 6.
  const asGuest = read({ uni: 3 })
  logIn()
  await asGuest
  await read({ uni: 3 })
  expect(fetch).toHaveBeenCalledTimes(6)
})

test('rejects when a gateway answers in place of the back end', async () => {
  fetch.mockResolvedValueOnce(new Response('<html>', { headers }))
  // The status is 200, but the body is a text and no record, so `request` throws the response
  // itself; callers find the page in `data`.
  await expect(get('/vyapi/com/threadInfo')).rejects.toMatchObject({ data: '<html>' })
})

test('one revoked login gives one toast and one login page, however late its answers come', async () => {
  logIn()
  let answerLate = (_: Response) => {}
  answer(loginNeeded, loginNeeded)
  fetch.mockReturnValueOnce(new Promise(resolve => (answerLate = resolve)))
  // All three leave with the same login. The third answer is held back until the first two have
  // led to the toast, the logout and the login page.
  const late = [get('/a'), get('/b'), get('/c')][2]
  await vi.advanceTimersByTimeAsync(800)
  answerLate(Response.json(loginNeeded, { headers }))
  await late
  await vi.advanceTimersByTimeAsync(800)
  expect(toasts()).toEqual(['登录态过期，请重新登录'])
  expect(logout).toHaveBeenCalledTimes(1)
  expect(navToLoginUrl.mock.calls).toEqual([[{ replaceAll: false }]])

  answer(loginNeeded)
  await get('/like')
  // Asks for the login page while the one for `/like` is still due; both together must open it
  // once, which brings the total to 2.
  void openLoginPage()
  await vi.advanceTimersByTimeAsync(800)
  expect(toasts()).toEqual(['登录态过期，请重新登录', '请先登录'])
  expect(navToLoginUrl).toHaveBeenCalledTimes(2)
})

test('a refusal on its way to a guest leaves the login alone that has come meanwhile', async () => {
  let answerLate = (_: Response) => {}
  fetch.mockReturnValueOnce(new Promise(resolve => (answerLate = resolve)))
  const late = get('/a')
  logIn()
  answerLate(Response.json(loginNeeded, { headers }))
  // The call has to resolve here, as a rejection would fail the test: a login after a guest's
  // question doesn't make the answer somebody else's.
  await late
  expect(logout).not.toHaveBeenCalled()
  expect(toasts()).toEqual([])
})

test('a login at its end is given up; the login page comes only when an answer wants it', async () => {
  logIn(14)
  answer(ok, loginNeeded)
  await get('/feed')
  // The headers are put together before `endExpiredLogin` runs, so this last call still carries
  // the old token.
  expect(sentHeaders(0).get('Access-Token')).toBe('t1')
  await vi.advanceTimersByTimeAsync(800)
  expect(navToLoginUrl).not.toHaveBeenCalled()
  await get('/messages')
  await vi.advanceTimersByTimeAsync(800)
  expect(toasts()).toEqual(['登录态过期，请重新登录'])
  expect(navToLoginUrl).toHaveBeenCalledTimes(1)
})

test('login signals mean nothing while the app still restores a login, or when the caller says so', async () => {
  answer(loginNeeded, loginNeeded)
  await get('/a', {}, { silentLogin: true })
  isStarting.mockReturnValueOnce(true)
  await get('/a')
  expect(toasts()).toEqual([])
})

const form = '/user/login-reg/perfect-userinfo'
const loginForm = '/user/login-reg/ophonelogin'
const pages = ['/packageA/set/set', '/packageA/set/contact', '/packageA/set/fontsize', form, loginForm]
// Runs before the first test and only once. A later test therefore starts on the page that the
// last `push` opened.
startNavigation(Object.fromEntries(pages.map(page => [page.slice(1), { title: '' }])), '/packageA/set/set')

test('the login page comes for a form beside the login, and not while a guest is logging in', async () => {
  // The counts are running totals, since the mock isn't cleared between the rounds: still 0 after
  // the login form, 1 after the other form.
  for (const [page, times] of [
    [loginForm, 0],
    [form, 1],
  ] as const) {
    await push(page)
    answer(loginNeeded)
    await get('/save')
    await vi.advanceTimersByTimeAsync(800)
    expect(navToLoginUrl).toHaveBeenCalledTimes(times)
  }
})

test('whoever goes on before the login page comes is left alone, until the new page wants a login, too', async () => {
  answer(loginNeeded, loginNeeded, loginNeeded)
  await get('/like')
  await push('/packageA/set/contact')
  await vi.advanceTimersByTimeAsync(800)
  expect(navToLoginUrl).not.toHaveBeenCalled()

  await get('/like')
  await push('/packageA/set/fontsize')
  // The refusal of `/like` belongs to a page that was left. This one comes on the new page, so the
  // login page opens, and only once.
  await get('/mine')
  await vi.advanceTimersByTimeAsync(800)
  expect(navToLoginUrl).toHaveBeenCalledTimes(1)
})

test('a site closed to guests replaces all pages by the login page', async () => {
  // There is no `need_login` here: the words alone mark the site as closed.
  answer({ code: 200, msg: 'error', data: { info: '没有权限访问' } })
  await get('/a')
  await vi.advanceTimersByTimeAsync(800)
  expect(navToLoginUrl.mock.calls).toEqual([[{ replaceAll: true }]])
  expect(logout).not.toHaveBeenCalled()
})

test('what sites write in different ways arrives in one form', async () => {
  const data = {
    list: [null, { id: '7', type: '-3', title: '2024', phone: '1380013', image: null }],
    image: '{"1":{"image":"a.png","width":""}}',
    image_170_170: '["b.png"]',
    image_112_112: '""',
    uid: '0123',
    tid: '12345678901234567890',
    type: 'video',
  }
  answer({ ...ok, data })
  // "7" and "-3" become numbers, while `title` and `phone` aren't keys of ids or kinds and stay
  // texts. "0123" would lose its zero and the 20 digits of `tid` their last ones, so both stay as
  // sent. The picture record turns into a list of its values, and a JSON text that holds only an
  // empty text into `undefined`.
  expect((await get('/vyapi/com/threadInfo')).data.data).toMatchObject({
    ...data,
    list: [{ id: 7, type: -3, title: '2024', phone: '1380013' }],
    image: [{ image: 'a.png' }],
    image_170_170: ['b.png'],
    image_112_112: undefined,
  })
})
