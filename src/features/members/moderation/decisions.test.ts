import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import PostReview from './PostReview.vue'

const forumAdmin = 3
const path = 'vyapi/com/ForumAdminThreadApply'
const decisions = async () =>
  (await tellSite<{ fields: object }[]>('calls', { path })).map(({ fields }) => fields)
const pass = page.getByRole('button', { name: '通过', exact: true })

beforeEach(async () => {
  await logIn(forumAdmin)
  mount(PostReview)
  await expect.element(pass.first()).toBeVisible()
})

test('a double tap decides one post, not the next one that slides under the finger', async () => {
  const waiting = pass.elements().length
  await pass.first().dblClick()
  await told('已通过')
  await expect.poll(() => pass.elements().length).toBe(waiting - 1)
  expect(await decisions()).toHaveLength(1)
})

test('a right that was withdrawn in the middle of a queue changes nothing any more, and says why', async () => {
  const waiting = pass.elements().length
  const forums = [1, 18]
  for (const fid of forums) await tellSite('appoint', { uid: forumAdmin, fid, on: false })
  await page.getByRole('button', { name: '全选' }).click()
  await pass.last().click()
  await told('您没有管理权限')
  expect(pass.elements()).toHaveLength(waiting)
  for (const fid of forums) await tellSite('appoint', { uid: forumAdmin, fid, on: true })
})
