import { expect, test } from 'vitest'
import { deleteResultMessage, infoOf, isAccepted, isDone, isOk } from './reply'

test.each([
  ['删除成功', null, true],
  ['ok', { info: '没有权限' }, '没有权限'],
  ['ok', '没有权限', '没有权限'],
  ['error', { info: '' }, 'error'],
  ['ok', null, '删除失败'],
])('the answer to a deletion: %s %j', (msg, data, shown) => {
  expect(deleteResultMessage({ code: 200, msg, data })).toBe(shown)
})

test('an "ok" without what was asked for is no answer to a reader, but enough for a change', () => {
  const reply = { code: 200, msg: 'ok', data: null }
  expect([isOk(reply), isDone(reply), isOk({ ...reply, data: [] }), isDone({})]).toEqual([
    false,
    true,
    true,
    false,
  ])
})

test.each([
  ['a text in `msg`', { code: 200, msg: '创建成功', data: null }, true, '创建成功'],
  ['a refusal under 200', { code: 200, msg: 'error', data: { info: '请先登录' } }, false, '请先登录'],
  [
    'a refusal that tells in `msg`',
    { code: 400, msg: '名称已存在', data: { info: '' } },
    false,
    '名称已存在',
  ],
])('calls that answer in words: %s', (_, reply, accepted, words) => {
  expect([isAccepted(reply), infoOf(reply)]).toEqual([accepted, words])
})
