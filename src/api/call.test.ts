/*
 * Pins down what counts as a yes, a refusal or a lost answer for each way of declaring a call. The
 * declared calls go through the real request and judging code, and only `fetch` is faked, so every
 * case is an answer put in the queue followed by a call that takes it. The later tests add what is
 * done to the data of a yes, what members read after a failure, and what happens when another
 * member logs in before the answer arrives.
 */
import { askedAt } from './asked'
import { ignoreGone, loginToken, loginUser, noteLogout } from '@/api/session'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { get, list, type Nothing, send } from './call'
import { brings, hasStatus, infoOf, isLost, isOk, reasonOf, type Reply } from './reply'

const fetch = vi.fn<typeof globalThis.fetch>()
beforeEach(() => {
  localStorage.clear()
  vi.stubGlobal('fetch', fetch.mockReset())
})
afterEach(() => vi.unstubAllGlobals())

/** Without a date, the app would ask for the time, and get the next answer. */
const headers = { date: new Date().toUTCString() }
/**
 * Builds the response when `fetch` is called, and for one call only: a response body can be read
 * just once.
 */
const answer = (body: unknown) => fetch.mockImplementationOnce(async () => Response.json(body, { headers }))

const tea = { title: '茶' }
/**
 * The keys are the words in the last column of the table below, and their order here is the order
 * in which that column has to name them.
 */
const kinds = {
  does: send('/a'),
  ok: send('/a', { yes: 'ok' }),
  code: send('/a', { yes: 'code' }),
  status: send('/a', { yes: hasStatus }),
  record: get<Nothing, typeof tea>('/a'),
  okRecord: get<Nothing, typeof tea>('/a', { yes: 'ok' }),
  list: get<Nothing, string[]>('/a', list),
  codeList: get<Nothing, string[]>('/a', { ...list, yes: 'code' }),
  board: get<Nothing, { places: string[] }>('/a', { empty: { places: [] } }),
  text: get<Nothing, string>('/a', { isText: true }),
  order: get<Nothing, { result: string }>('/a', { yes: brings('result') }),
}
const hint = '发布后需审核，审核通过前其他人无法查看'
// Each row is a code, a message, the data and the kinds that take it as a yes. Data that is
// `undefined` is left out of the JSON, so the field is missing there, unlike the rows with an
// empty list.
test.each([
  [200, 'ok', undefined, 'does ok code list codeList board'],
  [500, 'ok', undefined, 'does ok list board'],
  [200, '今日已达上限', undefined, 'does code list codeList board'],
  [201, '操作成功', undefined, ''],
  [400, '暂无数据', undefined, ''],
  [200, 'error', tea, ''],
  [200, 'ok', { ...tea, need_login: 1 }, ''],
  // Words alone
  [200, 'ok', { info: hint }, 'does ok code'],
  [200, 'ok', hint, 'does ok code text'],
  [400, '操作成功', hint, ''],
  // What was asked for
  [201, '随便', tea, 'record board text'],
  [400, '随便', tea, ''],
  [400, 'ok', tea, 'does ok okRecord'],
  [201, '随便', ['绿'], 'record list board text'],
  [200, '随便', { status: 1 }, 'does code status record board text'],
  [200, 'ok', { status: 0, info: '余额不足' }, 'does ok code record okRecord board text'],
  [201, '随便', { result: 'a7' }, 'record board text order'],
  // Empty in every form
  [200, '随便', [], 'does code list codeList board'],
  [400, '系统维护', [], ''],
  [400, '暂无数据', { places: [], total: '0' }, 'list codeList board'],
])('code %i, "%s" and %o is a yes for: %s', async (code, msg, data, expected) => {
  const yes: string[] = []
  // Every kind gets the same answer afresh. For 400, "ok" and a record, `does`, `ok` and
  // `okRecord` say yes, while `record` goes by the code and says no.
  for (const [kind, call] of Object.entries(kinds)) {
    answer({ code, msg, data })
    if (isOk<unknown>(await call())) yes.push(kind)
  }
  expect(yes.join(' ')).toBe(expected)
})

test('whoever asks for something gets it, or no yes', async () => {
  const { record, list } = kinds
  const board = get<Nothing, { name?: string; places: string[] }>('/a', { empty: { places: [] } })
  // Gives the data of a yes, or "no: " and the words of the reply, so "no: " alone means a refusal
  // without words.
  const given = async (call: () => Promise<Reply>, data: unknown) => {
    answer({ code: 200, msg: 'ok', data })
    const reply = await call()
    return isOk(reply) ? reply.data : `no: ${infoOf(reply)}`
  }
  const tea = { title: '茶', subtitle: null, tags: [null, '', '绿'] }
  expect(await given(record, tea)).toMatchObject({ title: '茶', tags: ['绿'] })
  // A record with nothing but an empty list: the list of an older record has to become empty by it.
  expect(await given(record, { tags: null })).toStrictEqual({
    tags: undefined,
    [askedAt]: expect.any(Number),
  })
  // Four ways to send nothing: a plain record is then missing, while calls that declare `empty`
  // say yes and bring that.
  for (const nothing of [null, '', [], {}]) {
    expect(await given(record, nothing)).toBe('no: ')
    expect(await given(list, nothing)).toEqual([])
    expect(await given(board, nothing)).toEqual({ places: [] })
  }
  expect(await given(board, { name: '周榜', places: null })).toMatchObject({ name: '周榜', places: [] })
  // Lists with gaps come as records.
  expect(await given(list, { 1: '绿', 3: '红', 4: null })).toEqual(['绿', '红'])
  expect(await given(board, { places: { 2: '红' } })).toMatchObject({ places: ['红'] })
  // Words where a list belongs are no empty list: they are the reason for a refusal.
  for (const call of [list, board]) expect(await given(call, '版块已关闭')).toBe('no: 版块已关闭')

  // Words in place of a record are the same as words beside it.
  answer({ code: 200, msg: 'ok', data: '发布成功' })
  const done = await kinds.does()
  expect([isOk(done) && done.data, infoOf(done)]).toEqual([undefined, '发布成功'])

  // The words of such an answer don't say why there is nothing.
  answer({ code: 200, msg: '操作成功', data: null })
  const nothing = await record()
  expect(!isOk(nothing) && reasonOf(nothing)).toBe('暂无数据')
})

test('a call never fails: without a good answer nobody knows, and the member reads why', async () => {
  // No connection, a status of 500 whose body still says "ok", and a body that isn't JSON: all
  // three have to look alike to the caller.
  fetch
    .mockRejectedValueOnce(new TypeError('offline'))
    .mockResolvedValueOnce(new Response('{"code":200,"msg":"ok"}', { status: 500 }))
    .mockResolvedValueOnce(new Response('<html>'))
  const pay = send('/payapi/Index/pay_order')
  for (let time = 0; time < 3; time++) {
    const reply = await pay()
    expect([isOk(reply), isLost(reply), infoOf(reply)]).toEqual([false, true, '网络繁忙'])
  }
  // A refusal is an answer: it isn't lost, and the words of the back end are shown in place of the
  // general ones.
  answer({ code: 200, msg: 'error', data: { info: '余额不足' } })
  const refusal = await pay()
  expect([isOk(refusal), isLost(refusal), infoOf(refusal)]).toEqual([false, false, '余额不足'])
})

// The columns are the call, the member before, the member after and the outcome. "nothing" means
// that the call is rejected and `ignoreGone` turns that into `undefined`, so the code after it
// never runs for the wrong member.
test.each([
  ['a question', 1, 2, 'lost'],
  ['a question', 1, 1, 'yes'],
  ['a question', undefined, 2, 'lost'],
  ['what was sent', 1, 2, 'nothing'],
  ['what was sent', 1, undefined, 'nothing'],
  ['what was sent before a login expires', 1, undefined, 'lost'],
  ['what was sent before a login expires', 1, 2, 'nothing'],
  ['what was sent', undefined, 2, 'yes'],
  ['what is the same for all', 1, 2, 'yes'],
])('%s of member %s, answered when member %s is there, brings %s', async (what, before, after, brought) => {
  // The keys have to match the first column: a name that isn't found here makes no call and reads
  // as "lost".
  const calls: Record<string, () => Promise<Reply>> = {
    'a question': get<Nothing, string>('/a', { isText: true }),
    'what was sent': send('/a'),
    'what was sent before a login expires': send('/a'),
    'what is the same for all': get<Nothing, string>('/a', { isText: true, request: { forAll: true } }),
  }
  // An undefined member becomes uid 0. The token follows from the uid unless one is given.
  const logIn = (uid = 0, token = `${uid}`) => {
    loginUser.set({ uid, nickname: '', avatar: '' })
    loginToken.set(token)
  }
  const heard = async () => {
    logIn(before)
    const reply = await calls[what]?.()
    return reply && isOk(reply) ? 'yes' : 'lost'
  }
  // Runs while the request is under way. The token is "renewed" even for the same member, so the
  // row from 1 to 1 shows that a new token alone doesn't cost the answer.
  const change = () => {
    noteLogout({ isExpired: what.includes('expires') })
    logIn(after, 'renewed')
  }
  fetch.mockImplementationOnce(async () => {
    change()
    return Response.json({ code: 200, msg: 'ok', data: '有' }, { headers })
  })
  expect(await heard().catch(ignoreGone)).toBe(brought === 'nothing' ? undefined : brought)
  // Without an answer it is the same, but for those who are still there.
  fetch.mockImplementationOnce(async () => {
    change()
    throw new TypeError('offline')
  })
  // `heard` logs the first member in again, so this round starts like the one before. Rows that
  // said "yes" are "lost" now, as no answer came.
  expect(await heard().catch(ignoreGone)).toBe(brought === 'nothing' ? undefined : 'lost')
})
