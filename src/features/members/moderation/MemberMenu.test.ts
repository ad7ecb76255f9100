/*
 * Removes a forum member through the menu while the site is told to fail, and expects the removal
 * to end well all the same.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { forumMemberList } from '@/api/moderation'
import { isOk } from '@/api/reply'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import MemberMenu from './MemberMenu.vue'

test('a member is removed, though no answer came and a second try is refused', async () => {
  await logIn(3)
  const members = await forumMemberList({ fid: 1, type: '', status: 1, page: 1, row: 10 })
  // Anyone but member 3, who is logged in here and does the removing.
  const member = isOk(members) && members.data.list?.find(({ user }) => user && user.uid !== 3)
  if (!member) throw new Error('The forum has no other members')
  const onGone = vi.fn()
  await mount(MemberMenu, { fid: 1, onGone }).open(member)
  await page.getByRole('button', { name: '移出版块' }).click()

  // With `done` the site carries out the removal and still answers 500.
  await tellSite('fault', { path: 'vyapi/com/auditForumMember', status: 500, done: true, times: 1 })
  await tellSite('fault', { path: 'vyapi/com/searchForumMember', status: 500, times: 1 })
  // The first confirmation meets both faults and reports a busy network. The second finds them
  // used up and the member already gone, which has to count as success.
  for (const words of ['网络繁忙', '已移除']) {
    await page.getByRole('button', { name: '确定' }).click()
    await told(words)
  }
  expect(onGone).toHaveBeenCalledWith(member)
})
