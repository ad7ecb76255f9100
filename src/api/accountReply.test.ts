/*
 * Checks how a reply is sorted into a login or a reason for having none. A token must be there and
 * the reply must be a yes, wherever the login's fields lie.
 */
import { expect, test } from 'vitest'
import { loginOf, whyNoLogin } from './accountReply'
import { noReply, okReply } from './reply'

const login = { user: { uid: 1, nickname: '林晚', avatar: '' }, token: 'abc', token_time: 1 }
// `found &&` leaves undefined as it is, so a missing login is compared with undefined itself;
// `objectContaining` lets the second case pass with the reply's own fields around the login.
test.each([
  ['in its data', okReply(login), login],
  ['beside its code', { ...okReply(undefined), ...login }, login],
  ['in a refusal', { ...noReply('账号已停用'), data: login }, undefined],
  ['without a token', okReply({ ...login, token: '' }), undefined],
])('an answer with the login %s', (_where, reply, found) => {
  expect(loginOf(reply)).toEqual(found && expect.objectContaining(found))
})

const busy = '网络繁忙，请稍候重试'
test.each([
  [noReply('验证码错误'), '验证码错误'],
  [noReply(''), busy],
  [okReply({ info: '登录成功' }), busy],
])('%j says "%s"', (reply, reason) => {
  expect(whyNoLogin(reply)).toBe(reason)
})
