import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { h } from 'vue'
import { mount } from '../../../test/mount'
import { logIn, tellSite } from '../../../test/site'
import FollowButton from './FollowButton.vue'

test('whoever is followed in one place is followed in all, unless the back end refuses', async () => {
  await logIn(1)
  const buttons = () => [7, 7, 8].map(uid => h(FollowButton, { uid, confirm: true }))
  mount({ render: buttons })
  const texts = () =>
    page
      .getByRole('button')
      .elements()
      .map(button => button.textContent?.trim())
  const tap = (index: number) => page.getByRole('button').nth(index).click()

  await tap(0)
  await expect.poll(texts).toEqual(['已关注', '已关注', '关注'])
  await tellSite('fault', { path: 'vyapi/user/follow', delay: 300, refuse: '操作太频繁' })
  await tap(2)
  await expect.poll(texts).toEqual(['已关注', '已关注', '已关注'])
  await expect.poll(texts).toEqual(['已关注', '已关注', '关注'])
})
