/*
 * Tries real calls of the app where their declarations matter: default fields, cleaned data, what
 * counts as done, and what is kept on the phone or dropped. `fetch` answers "ok" with an empty
 * record unless a test queues something else, and the number of requests shows whether a stored
 * answer was used. Only the date is faked, so a test can let an hour pass while promises and
 * polling run as usual.
 */
import { phoneItem } from '@/kit/storage'
import { loginToken } from '@/api/session'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { collect, doSupport, getThreadRecommend } from './posts'
import { getDraftList } from './publishing'
import { enroll } from './activities'
import { checkVerifyBind } from './account'
import { activeInviteCode } from './forums'
import { payForumInPoints, payFromBalance } from './payments'
import { assignUserData, follow, userComSitePower, userUpdateUserInfo } from './members'
import { getCommonConfigCached } from './site'
import { threadRankList } from './rankings'
import { isLost, isOk } from './reply'
import { baseUrl } from './settings'

const ok = (data: unknown = {}) => Response.json({ code: 200, msg: 'ok', data })
const refused = () => Response.json({ code: 200, msg: 'error', data: { info: '稍后再试' } })
const fetch = vi.fn<typeof globalThis.fetch>()

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.stubGlobal(
    'fetch',
    fetch.mockReset().mockImplementation(async () => ok()),
  )
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

test('sends the usual value for a field that is left undefined', async () => {
  await getDraftList({ type: 'post', page: 2, limit: undefined })
  // A field that is `undefined` would vanish from the JSON, so the 10 shows that the default was
  // filled in before sending.
  expect(JSON.parse(String(fetch.mock.calls[0]?.[1]?.body))).toEqual({ type: 'post', page: 2, limit: 10 })
})

test('contacts come without the real names that a site may send', async () => {
  const lin = { uid: 4, nickname: '小林', avatar_64: 'a.png' }
  const named = { ...lin, real_name: '林晓' }
  // The second group comes as a record with the keys 0 and 2, as lists with gaps do. It has to end
  // up as a list of two, cleaned like the first.
  fetch.mockResolvedValueOnce(ok([{ 我的关注: [named], 我的粉丝: { 0: named, 2: named } }]))
  expect(await assignUserData({ uid: 1 })).toHaveProperty('data', [{ 我的关注: [lin], 我的粉丝: [lin, lin] }])
})

const said = (msg: string, data: object | string = {}, code = 200) => Response.json({ code, msg, data })
// Each row has a name, a call and answers with their verdicts. `opened` reaches the call behind
// its guard, which would throw if called directly. The pairs show what outweighs what: for an
// enrolment, "ok" is a yes, but "ok" with status 0 is a no, and an order id makes a yes of any
// words.
test.each([
  [
    'an enrolment',
    () => enroll.opened({ event_id: 1 }),
    [
      [said('ok'), true],
      [said('操作成功', { status: 1 }), true],
      [said('随便', { order_id: 'a7' }), true],
      [said('名额已满'), false],
      [said('ok', { status: 0 }), false],
      [said('操作失败', { order_id: 0 }, 400), false],
    ],
  ],
  [
    'a payment',
    () => payFromBalance({ order_id: 1, paytype: 'yue' }),
    [
      [said('ok'), true],
      [said('处理成功'), false],
      [said('处理成功', { status: 1 }), true],
      [said('ok', { status: 0 }), false],
    ],
  ],
  [
    'a payment in points',
    () => payForumInPoints({ order_id: 1, paytype: 'integral' }),
    [
      [said('支付成功'), true],
      [said('fail', { info: '积分不足' }), false],
      [said('ok', { status: 0 }), false],
    ],
  ],
  [
    'a new name',
    () => userUpdateUserInfo.opened({ nickname: '阿茶', sex: 1 }),
    [
      [said('error'), false],
      [said('ok', '用户昵称已存在'), false],
      [said('ok', '昵称需审核，审核通过前其他人无法查看'), true],
    ],
  ],
  [
    'an invitation',
    () => activeInviteCode({ code: 'a' }),
    [
      [said('邀请已失效', '邀请已失效', 400), false],
      [said('', '您已经是圈子成员', 400), true],
    ],
  ],
  [
    'a new number',
    () => checkVerifyBind({ phone: '', quick_verify: '' }),
    [
      [said('操作成功'), true],
      [said('ok', { info: '绑定手机失败' }), false],
      [said('验证码错误', {}, 400), false],
    ],
  ],
] as const)('%s is told as done only when it is', async (_, call, answers) => {
  for (const [answer, isDone] of answers) {
    // Some calls fetch a token first: that request gets one, and the answer under test goes to the
    // call itself. The answer is cloned because its body can be read once, and it is needed again
    // for the failure message.
    fetch.mockImplementation(async url =>
      String(url).includes('getToken') ? ok({ csrf_token: 'a' }) : answer.clone(),
    )
    expect(isOk<unknown>(await call()), await answer.clone().text()).toBe(isDone)
  }
})

/**
 * Returns a function, so that the table can hold the call without making it.
 */
const ranking = (page: number) => () => threadRankList({ type: 1, time_type: '4', page, row: 10 })
test.each([
  ['one post', () => getThreadRecommend({ id: 1 }), () => getThreadRecommend({ id: 1 }), 1],
  ['two posts', () => getThreadRecommend({ id: 1 }), () => getThreadRecommend({ id: 2 }), 2],
  ['one page of a ranking', ranking(1), ranking(1), 1],
  ['two pages of a ranking', ranking(1), ranking(2), 2],
])('stored answers: %s', async (_, first, second, requests) => {
  await first()
  await second()
  // One request means that the second call got the stored answer; two mean that different fields
  // have copies of their own.
  expect(fetch).toHaveBeenCalledTimes(requests)
})

/**
 * Copies are stored under the full address, so the spelling counts down to the slash: one follows
 * `baseUrl` here and none does in the next line.
 */
const home = `${baseUrl}/vyapi/common/pageIndex` as const
const ranks = `${baseUrl}commonapi/rank/RankList` as const
// The last column names the copies that stay. Only a liked post makes the home page stale as well;
// the rankings outlast a liked comment alone.
test.each([
  ['a liked comment', () => doSupport.opened({ model: 'reply', row: 5 }), [home, ranks]],
  ['a liked post', () => doSupport.opened({ model: 'thread', row: 5 }), [ranks]],
  ['a collected post', () => collect.opened({ tid: 5 }), [ranks]],
  ['a followed member', () => follow.opened({ uid: 5 }), [ranks]],
])('%s drops the copies that it makes stale, also those stored meanwhile', async (_, change, kept) => {
  const keys = [home, ranks]
  const store = () => keys.forEach(key => phoneItem(key).set('a copy'))
  const left = () => keys.filter(key => phoneItem(key).get())
  store()
  // The first drop comes before the request goes out. `store` then puts both copies back, as a
  // page read meanwhile would, and the drop after the failed request has to remove them again.
  fetch.mockImplementationOnce(async () => {
    expect(left()).toEqual(kept)
    store()
    throw new Error('the change was made, but its answer got lost')
  })
  expect(isLost(await change())).toBe(true)
  expect(left()).toEqual(kept)
})

test('asks for the rights of a member once an hour, and again after a refusal', async () => {
  const asked = () => fetch.mock.calls.length
  // Without a token there is nobody to ask about: the reply is a yes with empty data, and no
  // request is made.
  expect(await userComSitePower({ t_type: 1 })).toMatchObject({ data: {} })
  expect(asked()).toBe(0)

  loginToken.set('a')
  fetch.mockImplementationOnce(async () => refused())
  await userComSitePower({ t_type: 1 })
  // The refusal wasn't kept, so this asks again, but two calls at once share one request: 1 + 1
  // makes 2.
  await Promise.all([userComSitePower({ t_type: 1 }), userComSitePower({ t_type: 1 })])
  expect(asked()).toBe(2)
  // Another type and then another token each need a request of their own, which brings the count
  // from 2 to 4.
  await userComSitePower({ t_type: 3 })
  loginToken.set('b')
  await userComSitePower({ t_type: 1 })
  expect(asked()).toBe(4)

  // One millisecond short of the hour the stored answer still serves; at 3,600,000 ms it no longer
  // does.
  vi.advanceTimersByTime(3_599_999)
  await userComSitePower({ t_type: 1 })
  expect(asked()).toBe(4)
  vi.advanceTimersByTime(1)
  await userComSitePower({ t_type: 1 })
  expect(asked()).toBe(5)
})

test('holds only good settings, and gives each caller a copy', async () => {
  const site = (website_name: string) => async () => ok({ website_name, login_set: [] })
  const nameNow = async () => {
    const reply = await getCommonConfigCached()
    return isOk(reply) && reply.data.website_name
  }
  fetch.mockImplementationOnce(async () => refused())
  expect(await nameNow()).toBe(false)

  fetch.mockImplementationOnce(site('兰亭'))
  // Both callers wait for the same request, yet the name changed in the first reply must not show
  // in the second or in what is held.
  const [first, second] = await Promise.all([getCommonConfigCached(), getCommonConfigCached()])
  if (isOk(first)) first.data.website_name = '改了'
  expect(second).toMatchObject({ data: { website_name: '兰亭' } })
  expect(await nameNow()).toBe('兰亭')
  expect(fetch).toHaveBeenCalledTimes(2)

  // After 30 seconds the held settings are still given at once, while a request in the background
  // fetches new ones. That is why the old name comes first and the new one has to be polled for.
  vi.advanceTimersByTime(30_000)
  fetch.mockImplementationOnce(site('新兰亭'))
  expect(await nameNow()).toBe('兰亭')
  await expect.poll(nameNow).toBe('新兰亭')
  expect(fetch).toHaveBeenCalledTimes(3)

  vi.advanceTimersByTime(30_000)
  // An empty list is no settings at all: it may not replace the held ones, though it comes with
  // "ok".
  fetch.mockImplementationOnce(async () => ok([]))
  await nameNow()
  await expect.poll(() => fetch).toHaveBeenCalledTimes(4)
  // The request being counted doesn't mean that its answer has been handled, so one more turn
  // passes before the last look.
  await new Promise(resolve => queueMicrotask(() => resolve(0)))
  expect(await nameNow()).toBe('新兰亭')
})
