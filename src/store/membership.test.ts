import { expect, test } from 'vitest'
import { isRunning } from './membership'

test.each([
  [undefined, false],
  [{}, false],
  [{ id: 1, finite: 1, expire_time: 99 }, false],
  [{ id: 1, finite: 1, expire_time: '101' }, true],
  [{ id: 1, finite: '0', expire_time: 99 }, true],
  [{ id: 1 }, true],
] as const)('of the membership %o it is %s that it runs', (membership, runs) => {
  expect(isRunning(membership, 100_000)).toBe(runs)
})
