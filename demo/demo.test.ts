// @vitest-environment node
import { readFile } from 'node:fs/promises'
import { expect, it } from 'vitest'
import { freshSite } from './callSite'
import { encipher } from './cipher'
import { takenOnce } from './guard'
import { demo } from './index'

/**
 * Despite its name, this is the type of the function that sends calls to a site.
 */
type Site = ReturnType<typeof freshSite>['send']

/**
 * Fetches a new token each time, because one that has been used is refused afterwards.
 */
const csrf = async (call: Site) => ({ 'X-CSRF-TOKEN': (await call('vyapi/csrf/getToken')).data.csrf_token })

const sendCode = async (call: Site, phone: string) => {
  const { data } = await call('vyapi/user/quickVerify', { phone: encipher(phone) })
  // The code is read out of the text that the demo answers with. Without six digits in it `match`
  // gives null, and the test stops here with a TypeError.
  return data.match(/\d{6}/)[0]
}

it('finds a path whatever its letter case and slashes', async () => {
  const { send: call } = freshSite()
  for (const path of ['vyapi/csrf/getToken', '/vyapi/csrf/getToken', 'VYAPI/Csrf/gettoken'])
    expect(await call(path)).toMatchObject({ code: 200, data: { csrf_token: expect.any(String) } })
  expect(await call('vyapi/csrf/nothing')).toMatchObject({ code: 404, msg: 'error' })
})

it('registers a new number with the code that the login has looked at', async () => {
  const { send: call } = freshSite()
  const phone = encipher('13912345678')
  const verify = await sendCode(call, '13912345678')

  // A wrong guess must not use up the code, nor may the correct check that follows: the
  // registration below still sends the same one.
  const wrong = await call('vyapi/User/quickCheckVerify', { phone, quick_verify: '1' })
  expect(wrong).toMatchObject({ msg: 'error', data: { info: expect.stringContaining('验证码错误') } })

  const unknown = await call('vyapi/User/quickCheckVerify', { phone, quick_verify: verify })
  expect(unknown.data.is_exit).toBe(0)

  const registered = await call(
    'vyapi/User/quickRegister',
    { phone, type: 'mobile', verify },
    await csrf(call),
  )
  expect(registered).toMatchObject({ data: { reg_time: 1, token: expect.any(String) } })

  // The header is spelt `Access-token` here and `Access-Token` elsewhere; letter case does not
  // matter in HTTP header names.
  const mine = await call('vyapi/user/infoGet', {}, { 'Access-token': registered.data.token })
  expect(mine.data.uid).toBe(registered.data.user.uid)
})

it('takes a password only with a CSRF token, which is good for one call', async () => {
  const { send: call } = freshSite()
  const account = { phone: encipher('13800000001'), password: encipher('demo1234'), type: 'mobile' }
  expect((await call('vyapi/user/passwordLogin', account)).msg).toBe('error')

  const header = await csrf(call)
  expect((await call('vyapi/user/passwordLogin', account, header)).data.user.uid).toBe(1)
  // The same header as on the line before, so the used token is the only reason for the refusal.
  expect((await call('vyapi/user/passwordLogin', account, header)).msg).toBe('error')
})

it('counts a draw once when the browser repeats the call, and twice when the member wants another number', async () => {
  const { send } = freshSite()
  const login = { 'Access-Token': (await send('demo/login', { uid: 1 })).data.token }
  const numbers = async () => (await send('loot/index/get_my_log', { loot_id: 1 }, login)).data?.length ?? 0
  const draw = () => send('loot/user/create_order', { loot_id: 1 }, login)
  // The seed may already hold draws of this member, so the counts below are relative to this one.
  const had = await numbers()
  // Two draws run at the same time and a third follows once both are answered. All three have to
  // count as one, whether the repeat overlaps the first call or comes after it.
  const answers = [...(await Promise.all([draw(), draw()])), await draw()]
  expect(new Set(answers.map(({ data }) => data))).toEqual(new Set(['参与成功']))
  expect(await numbers()).toBe(had + 1)
  // Reading the log is the only call between the third draw and this one, and this one has to
  // count as new.
  await draw()
  expect(await numbers()).toBe(had + 2)
})

it('asks operators for the same in the README', async () => {
  // The README is put in lower case but the paths are not, so `takenOnce` has to hold lower-case
  // paths. The file is found only when the tests run from the project's root.
  const readme = (await readFile('README.md', 'utf8')).toLowerCase()
  // Comparing the missing paths with an empty list, rather than counting them, makes a failure
  // name them.
  expect([...takenOnce].filter(path => !readme.includes(`\`${path}\``))).toEqual([])
})

it('takes "undefined", an empty and an unknown token as a guest', async () => {
  const { send: call } = freshSite()
  for (const token of ['undefined', '', 'stale'])
    expect((await call('vyapi/user/infoGet', {}, { 'Access-Token': token })).data.need_login).toBe(1)
})

it('goes wrong as often as it is told', async () => {
  const { send: call } = freshSite()
  const path = '/vyapi/user/UserBindInfo'
  // With `times` 1 the fault is removed from the list during the first call, which still gets its
  // refusal; the second call finds none.
  await call('demo/fault', { path, refuse: '稍后再试', times: 1 })
  expect((await call(path)).data.info).toBe('稍后再试')
  expect((await call(path)).msg).not.toBe('error')
})

it.each([
  [
    'an icon, with the second slash that the app writes',
    '/public/frontend/icons/fluent--star-24-filled.png',
    200,
  ],
  ['an emoji', 'public/static/emoji/emojistatic/Thumbs Up Light Skin Tone.png', 200],
  ['a photo in another size', 'public/upload/lake-3-1200x800.jpg_390x318m1', 200],
  ['nothing outside its recordings', 'public/video/..%2Findex.mp4', 404],
])('serves %s', async (_, path, status) => {
  // In the last case the slash is encoded, so `..%2Findex.mp4` stays a single path segment and is
  // not resolved away while the URL is parsed. The server itself has to answer 404.
  expect((await demo.request(`/site/pictures/${path}`)).status).toBe(status)
})

it('changes a number or password only for whom a code has proved to be its owner', async () => {
  const { send: call } = freshSite()
  const login = async (uid: number) => ({ 'Access-Token': (await call('demo/login', { uid })).data.token })
  const [mine, stranger] = [await login(1), await login(2)]
  const phone = encipher('13800000001')
  const password = encipher('secret99')
  const next = encipher('13900000009')
  // The code is optional, so that the same call can be tried as a guest, as a member, and with a
  // wrong code.
  const change = (headers: Record<string, string>, code?: string) =>
    call('vyapi/user/passwordEdit', { phone, password, quick_verify: code }, headers)

  expect((await change({})).msg).toBe('error')
  expect((await change(mine)).data.info).toBe('请先完成安全验证')
  expect((await change({}, '1')).data.info).toBe('验证码错误')
  const moved = async () => {
    const quick_verify = await sendCode(call, '13900000009')
    const { data } = await call('vyapi/user/CheckVerifyBind', { phone: next, quick_verify }, mine)
    // A refusal carries its text in `data.info`, while a success is the text itself. A string has
    // no `info`, so `??` falls back to it.
    return data.info ?? data
  }
  // The code sent to the new number was correct, yet it proves nothing about the old one, so the
  // move is refused.
  expect(await moved()).toBe('请先完成安全验证')

  const quick_verify = await sendCode(call, '13800000001')
  await call('vyapi/weixin/CheckVerify', { phone, quick_verify }, mine)
  // The phone is the same and has just been proved, but by member 1. The proof belongs to the
  // member who gave it, not to the number.
  expect((await change(stranger)).msg).toBe('error')
  expect((await change(mine)).data).toBe('密码修改成功')
  // One proof serves both changes: no second code goes to the old number between them.
  expect(await moved()).toBe('绑定成功')
})
