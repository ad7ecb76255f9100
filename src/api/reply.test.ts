import { expect, test } from 'vitest'
import { deleteResultMessage, isDone, isOk } from './reply'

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
