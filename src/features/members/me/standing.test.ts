/*
 * Checks when a membership counts as running, and what line a member's place in the organisation
 * gives.
 */
import { expect, test } from 'vitest'
import { positionLine } from './positionLine'
import { isRunning } from './useStanding'

// The clock stands at 100,000 ms, which is 100 s, and expire_time is in seconds: 99 is over and
// "101" still runs. Without a limit in finite the time doesn't matter, but without an id there is
// no membership.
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

const staff = { nickname: '一鸣', is_show_dep: 1, dep_first_name: '产品中心', rztx: '作者' } as const
test.each([
  [{ ...staff, user_position: '经理' }, true, '产品中心·经理'],
  [{ ...staff, user_position: '经理' }, false, '产品中心'],
  [{ ...staff, user_position: '' }, true, '产品中心'],
  [{ ...staff, is_show_dep: 0 }, true, '作者'],
  [{ ...staff, nickname: '' }, true, ''],
] as const)('%o with positions %s reads "%s"', (member, showsPositions, line) => {
  expect(positionLine(member, showsPositions)).toBe(line)
})
