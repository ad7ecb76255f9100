import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { h, ref } from 'vue'
import { askedAt, nextTime } from '@/api/asked'
import { infoOf } from '@/api/reply'
import { follow } from '@/api/members'
import { mount } from '../../../test/mount'
import { logIn, tellSite } from '../../../test/site'
import FollowButton from './FollowButton.vue'

const path = 'vyapi/user/follow'
const calls = async () => (await tellSite<object[]>('calls', { path })).length

test('whoever is followed in one place is followed in all, unless the back end refuses', async () => {
  await logIn(1)
  const buttons = () => [10, 10, 8].map(uid => h(FollowButton, { member: { uid }, confirm: true }))
  mount({ render: buttons })
  const texts = () =>
    page
      .getByRole('button')
      .elements()
      .map(button => button.textContent?.trim())
  const tap = (index: number) => page.getByRole('button').nth(index).click()

  await tap(0)
  await expect.poll(texts).toEqual(['已关注', '已关注', '关注'])
  await expect.poll(calls).toBe(1)
  await tellSite('fault', { path, delay: 60_000, refuse: '操作太频繁', times: 1 })
  await tap(2)
  await expect.poll(texts).toEqual(['已关注', '已关注', '已关注'])
  await tellSite('answer', { path })
  await expect.poll(texts).toEqual(['已关注', '已关注', '关注'])
})

test('a record that doesn’t know whom the member follows gives nobody up', async () => {
  await logIn(1)
  // In truth they follow this member: a call would end that.
  mount({ render: () => h(FollowButton, { member: { uid: 11 } }) })
  await page.getByRole('button').click()
  await expect.element(page.getByRole('button')).toHaveTextContent('已关注')
  expect(infoOf(await follow.opened({ uid: 11 }))).toBe('已取消关注')
})

test('whoever follows a member whose account was disabled can stop that', async () => {
  await logIn(1)
  await follow.opened({ uid: 32 })
  const before = await calls()
  mount({ render: () => h(FollowButton, { member: { uid: 32, is_follow: 1 } }) })
  await page.getByRole('button', { name: '已关注' }).click()
  await expect.element(page.getByRole('button')).toHaveTextContent(/^关注$/)
  await expect.poll(calls).toBe(before + 1)
})

test.each([
  [20, { info: '操作成功' }],
  [21, { info: '取消成功' }],
  [22, null],
])('one call gives member %i up, whatever the site says: %o', async (uid, data) => {
  // This member follows nobody yet.
  await logIn(31)
  await follow.opened({ uid })
  const before = await calls()
  const member = { uid, is_follow: 1, [askedAt]: nextTime() }
  await tellSite('fault', { path, body: { code: 200, msg: 'ok', data }, done: true, times: 1 })
  mount({ render: () => h(FollowButton, { member }) })
  await page.getByRole('button', { name: '已关注' }).click()
  await expect.element(page.getByRole('button')).toHaveTextContent(/^关注$/)
  expect(infoOf(await follow.opened({ uid }))).toBe('关注成功')
  expect(await calls()).toBe(before + 2)
})

test('a record that was asked for before the tap takes nothing back', async () => {
  await logIn(1)
  const follow = ref<0 | '0'>(0)
  mount({ render: () => h(FollowButton, { member: { uid: 9, is_follow: follow.value } }) })
  await page.getByRole('button').click()
  await expect.element(page.getByRole('button')).toHaveTextContent('已关注')
  follow.value = '0'
  await expect.element(page.getByRole('button')).toHaveTextContent('已关注')
})
