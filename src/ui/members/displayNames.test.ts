import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { phoneItem } from '@/kit/storage'
import { useInit } from '@/store/init'
import { memberName, showsPlaces, userName, userPosition } from './displayNames'

beforeEach(() => {
  localStorage.clear()
  setActivePinia(createPinia())
})

const setMode = (organization_show_nickname: number | string, organization_show_post: 0 | 1 | '1' = 0) =>
  Object.assign(useInit().config, {
    organization_set_data: { organization_show_nickname, organization_show_post },
  })

const lin = { nickname: '小林', real_name: '林晓' }

test.each([
  [0, '林晓', '小林'],
  ['1', '小林(林晓)', '小林'],
  [2, '小林', '小林'],
])('name mode %j', (mode, shown, withoutRealName) => {
  setMode(mode)
  const user = { ...lin, is_show_dep: 1 as const }
  expect(userName({ user })).toBe(shown)
  expect(userName({ user: { ...user, real_name: '' } })).toBe(withoutRealName)
  expect(userName({ user: lin })).toBe('小林')
  expect(memberName(lin)).toBe(shown)
  expect(memberName({ ...lin, is_show_dep: 0 })).toBe('小林')
})

test('until the site has answered the stored mode holds, or real names wait hidden', () => {
  expect(memberName(lin)).toBe('小林')
  phoneItem('newOrganization').set('2')
  expect(memberName(lin)).toBe('小林')
  setMode(1)
  expect(memberName(lin)).toBe('小林(林晓)')
})

test('the position stands for the certification only where the site shows positions', () => {
  const user = { ...lin, is_show_dep: 1 as const, user_position: '编辑', rztx: '认证作者' }
  expect(userPosition(user)).toBe('认证作者')
  setMode(0, 1)
  expect(userPosition(user)).toBe('编辑')
  expect(userPosition({ ...user, user_position: '' })).toBe('认证作者')
  expect(userPosition({ ...user, is_show_dep: 0 })).toBe('认证作者')
})

test.each([
  ['2', false],
  [2, false],
  ['1', true],
  [undefined, true],
])('where members are shows unless the site hides it: %j', (ip_show, shown) => {
  expect(showsPlaces()).toBe(false)
  phoneItem('common_config').set(JSON.stringify({ website_name: '', ip_show }))
  setActivePinia(createPinia())
  expect(showsPlaces()).toBe(shown)
})
