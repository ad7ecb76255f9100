import { expect, test } from 'vitest'
import { loginOf, reasonOf } from './accountReply'

const login = { token: 'abc', token_time: 1, user: { uid: 1, nickname: '林晚', avatar: '' } }

test.each([
  ['in its data', { code: 200, msg: 'ok', data: login }, login],
  ['beside its code', { code: 200, msg: '登录成功', data: null, ...login }, login],
  ['in a refusal', { code: 400, msg: '账号已停用', data: login }, undefined],
  ['without a token', { code: 200, msg: 'ok', data: { ...login, token: '' } }, undefined],
])('an answer with the login %s', (_where, reply, found) => {
  expect(loginOf(reply)).toEqual(found && expect.objectContaining(found))
})

const busy = '网络繁忙，请稍候重试'
test.each([
  [{ code: 200, msg: 'error', data: { info: '验证码错误' } }, '验证码错误'],
  [{ code: 400, msg: '账号已停用', data: null }, '账号已停用'],
  [{ code: 500, msg: 'error', data: null }, busy],
  [{ code: 200, msg: 'ok', data: { info: '登录成功' } }, busy],
])('%j says "%s"', (reply, reason) => {
  expect(reasonOf(reply)).toBe(reason)
})
