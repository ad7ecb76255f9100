/*
 * Pins how `deleteResultMessage` reads an answer: true for 删除成功, otherwise words in `data` win
 * over those in `msg`.
 */
import { expect, test } from 'vitest'
import { deleteResultMessage } from './reply'

test.each([
  ['删除成功', null, true],
  ['ok', { info: '没有权限' }, '没有权限'],
  ['ok', '没有权限', '没有权限'],
  ['error', { info: '' }, 'error'],
  ['ok', undefined, '删除失败'],
])('the answer to a deletion: %s %j', (msg, data, shown) => {
  expect(deleteResultMessage({ code: 200, msg, data })).toBe(shown)
})
