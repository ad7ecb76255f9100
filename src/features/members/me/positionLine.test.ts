/*
 * Changes one thing about a staff member per row: department and position are joined when both may
 * show, a hidden department gives way to the certification, and without a nickname the line is
 * empty.
 */
import { expect, test } from 'vitest'
import { positionLine } from './positionLine'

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
