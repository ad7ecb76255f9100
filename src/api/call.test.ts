import { loginToken, loginUser } from '@/api/tokens'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { get, type Nothing, send } from './call'
import { infoOf, isLost, isOk, reasonOf, type Reply } from './reply'

const fetch = vi.fn<typeof globalThis.fetch>()
beforeEach(() => {
  localStorage.clear()
  vi.stubGlobal('fetch', fetch.mockReset())
})
afterEach(() => vi.unstubAllGlobals())

const answer = (body: unknown) => fetch.mockImplementationOnce(async () => Response.json(body))

const done = { code: 200, msg: '已置顶' }
const told = { code: 500, msg: 'ok' }
test.each([
  ['msg "ok"', send('/a'), [told, { code: 200, msg: 'ok' }], [done, { msg: 'error' }]],
  ['the shop', send('/ebapi/a'), [done, { code: '200', msg: '' }], [told, { code: 400, msg: '已售罄' }]],
  ['code 200', send('/a', { yes: 'code' }), [done], [told, { code: 200, msg: 'error' }]],
  ['either', send('/a', { yes: 'either' }), [done, told], [{ code: 400, msg: '验证码错误' }]],
  ['no error', send('/a', { yes: 'not-error' }), [done, { msg: '' }], [{ code: 400, msg: 'x' }]],
  [
    'a status of its own',
    send('/a', { yes: 'status' }),
    [{ ...told, data: { status: true } }],
    [{ ...done, data: { status: 0 } }, done],
  ],
  [
    'words',
    send('/a', { yes: ({ msg }) => msg === '订单创建成功' }),
    [{ msg: '订单创建成功' }],
    [done, told],
  ],
])('%s is how a call says yes', async (_, call, yes, no) => {
  for (const said of yes) {
    answer(said)
    expect(isOk(await call()), JSON.stringify(said)).toBe(true)
  }
  for (const said of [...no, { code: 200, msg: 'ok', data: { info: '请先登录', need_login: 1 } }]) {
    answer(said)
    expect(isOk(await call()), JSON.stringify(said)).toBe(false)
  }
})

test('whoever asks for something gets it, or no yes', async () => {
  const record = get<Nothing, { title: string }>('/a')
  const list = get<Nothing, string[]>('/a', { yes: 'not-error', empty: [] })
  const board = get<Nothing, { name?: string; places: string[] }>('/a', { empty: { places: [] } })
  const brings = async (call: () => Promise<Reply>, data: unknown) => {
    answer({ code: 200, msg: 'ok', data })
    const reply = await call()
    return isOk(reply) ? reply.data : `no: ${infoOf(reply)}`
  }
  const tea = { title: '茶', subtitle: null, tags: [null, '', '绿'] }
  expect(await brings(record, tea)).toEqual({ title: '茶', tags: ['绿'] })
  // A record with nothing but an empty list: the list of an older record has to become empty by it.
  expect(await brings(record, { tags: null })).toStrictEqual({ tags: undefined })
  for (const nothing of [null, '', [], {}]) {
    expect(await brings(record, nothing)).toBe('no: ')
    expect(await brings(list, nothing)).toEqual([])
    expect(await brings(board, nothing)).toEqual({ places: [] })
  }
  expect(await brings(board, { name: '周榜', places: null })).toEqual({ name: '周榜', places: [] })
  for (const call of [list, board]) expect(await brings(call, '版块已关闭')).toBe('no: 版块已关闭')

  // Some say no to whoever asks for a list in which there is nothing.
  answer({ code: 400, msg: '没有相关订单', data: null })
  expect(await list()).toMatchObject({ yes: true, data: [] })
  answer({ code: 400, msg: '请稍后再试', data: null })
  expect(await list()).toMatchObject({ yes: false })

  // The words of such an answer don't say why there is nothing.
  answer({ code: 200, msg: '操作成功', data: null })
  const nothing = await get<Nothing, { title: string }>('/a', { yes: 'code' })()
  expect(!isOk(nothing) && reasonOf(nothing)).toBe('暂无数据')
})

test('a call never fails: without a good answer nobody knows, and the member reads why', async () => {
  fetch
    .mockRejectedValueOnce(new TypeError('offline'))
    .mockResolvedValueOnce(new Response('{"code":200,"msg":"ok"}', { status: 500 }))
    .mockResolvedValueOnce(new Response('<html>'))
  const pay = send('/payapi/Index/pay_order')
  for (let time = 0; time < 3; time++) {
    const reply = await pay()
    expect([isOk(reply), isLost(reply), infoOf(reply)]).toEqual([false, true, '网络繁忙'])
  }
  answer({ code: 200, msg: 'error', data: { info: '余额不足' } })
  const refusal = await pay()
  expect([isOk(refusal), isLost(refusal), infoOf(refusal)]).toEqual([false, false, '余额不足'])
})

test('what somebody has asked is lost once another member is there, unless everybody is told the same', async () => {
  const mine = get<Nothing, string>('/mine')
  const settings = get<Nothing, string>('/settings', { request: { forAll: true } })
  const ask = async (call: typeof mine, before: number | undefined, after: number) => {
    const logIn = (uid = 0, token = `${uid}`) => {
      loginUser.set({ uid, nickname: '', avatar: '' })
      loginToken.set(token)
    }
    logIn(before)
    fetch.mockImplementationOnce(async () => {
      logIn(after, 'renewed')
      return Response.json({ code: 200, msg: 'ok', data: '有' })
    })
    return isLost(await call())
  }
  expect(await ask(mine, 1, 2)).toBe(true)
  expect(await ask(mine, undefined, 2)).toBe(true)
  expect(await ask(mine, 1, 1)).toBe(false)
  expect(await ask(settings, 1, 2)).toBe(false)
})
