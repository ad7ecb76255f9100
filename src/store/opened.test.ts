import { expect, test } from 'vitest'
import { setItem } from '@/kit/storage'
import { handed, handOver } from './opened'

const cup = { id: 7, store_name: '杯子' }

test('what was handed over is for the page of that record, once, and for nobody else', () => {
  handOver('points goods', cup)
  expect(handed('mall goods', 7)).toBeUndefined()
  expect(handed('points goods', 8)).toBeUndefined()
  expect(handed('points goods', '7')).toBe(cup)
  expect(handed('points goods', 7)).toBeUndefined()

  handOver('mall goods', cup)
  setItem('token', 'of the next member')
  expect(handed('mall goods', 7)).toBeUndefined()
})
