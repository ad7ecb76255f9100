/*
 * Checks that a handed-over record goes out once, to the matching kind and id, and not to the next
 * member.
 */
import { expect, test } from 'vitest'
import { loginToken, loginUser } from '@/api/session'
import { takeHanded, handOver } from './opened'

const cup = { id: 7, store_name: '杯子' }

test('what was handed over is for the page of that record, once, and for nobody else', () => {
  handOver('points goods', cup)
  expect(takeHanded('mall goods', 7)).toBeUndefined()
  expect(takeHanded('points goods', 8)).toBeUndefined()
  // The two misses left the entry in place, and the text '7' matches the number 7.
  expect(takeHanded('points goods', '7')).toBe(cup)
  expect(takeHanded('points goods', 7)).toBeUndefined()

  loginUser.set({ uid: 1, nickname: '' })
  loginToken.set('of one member')
  handOver('mall goods', cup)
  loginToken.set('of the next member')
  loginUser.set({ uid: 2, nickname: '', avatar: '' })
  expect(takeHanded('mall goods', 7)).toBeUndefined()
})
