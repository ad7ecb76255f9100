import { expect, test } from 'vitest'
import { setItem } from '@/kit/storage'
import { takeHanded, handOver } from './opened'

const cup = { id: 7, store_name: '杯子' }

test('what was handed over is for the page of that record, once, and for nobody else', () => {
  handOver('points goods', cup)
  expect(takeHanded('mall goods', 7)).toBeUndefined()
  expect(takeHanded('points goods', 8)).toBeUndefined()
  expect(takeHanded('points goods', '7')).toBe(cup)
  expect(takeHanded('points goods', 7)).toBeUndefined()

  setItem('userInfo', { uid: 1, nickname: '' })
  setItem('token', 'of one member')
  handOver('mall goods', cup)
  setItem('token', 'of the next member')
  setItem('userInfo', { uid: 2, nickname: '', avatar: '' })
  expect(takeHanded('mall goods', 7)).toBeUndefined()
})
