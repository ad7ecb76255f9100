/*
 * Runs the review queue in a browser against the test site and compares what the moderator sees
 * with the decisions that reached the back end. Each test logs in, mounts the queue and waits for
 * a first pass button. The site keeps its recorded calls and its settings from test to test, so
 * later tests compare with an earlier count and undo what they have changed.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { auditThreadList } from '@/api/moderation'
import { isOk } from '@/api/reply'
import { question } from '@/kit/dialogs'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import PostReview from './PostReview.vue'

const forumAdmin = 3
const superModerator = 37
const path = 'vyapi/com/ForumAdminThreadApply'
const decisions = async () =>
  (await tellSite<{ fields: object }[]>('calls', { path })).map(({ fields }) => fields)
const pass = page.getByRole('button', { name: '通过', exact: true })

async function open(uid: number) {
  await logIn(uid)
  mount(PostReview)
  await expect.element(pass.first()).toBeVisible()
}

test('a double tap decides one post, not the next one that slides under the finger', async () => {
  await open(forumAdmin)
  const waiting = pass.elements().length
  await pass.first().dblClick()
  await told('已通过')
  await expect.poll(() => pass.elements().length).toBe(waiting - 1)
  // Counts from zero, so this holds only while no earlier test has sent a decision.
  expect(await decisions()).toHaveLength(1)
})

test('a queue that has changed is there as far as it was read, with its ticks, and a tap on its way decides nothing', async () => {
  await open(superModerator)
  // Scrolls towards the end so that more posts load, and gives the number of buttons. It takes the
  // last but one, as the last button is the one for all ticked posts.
  const more = () => (pass.elements().at(-2)?.scrollIntoView(), pass.elements().length)
  await expect.poll(more).toBeGreaterThan(21)
  const before = await decisions()
  const waiting = more()
  // One tick before and one behind the post at place 19, which is about to go: both must outlast
  // its removal.
  for (const place of [3, 20]) await page.getByRole('checkbox', { name: '选择' }).nth(place).click()

  // Somebody else was faster: the back end refuses, and the post is gone.
  await tellSite('fault', { path, refuse: '该记录已被处理', done: true, times: 1 })
  // Taps whatever stands at place 19 at each change of the page, like a finger already on its way
  // when the list moves up.
  const moves = new MutationObserver(() =>
    pass
      .nth(19)
      .element()
      .dispatchEvent(new MouseEvent('click', { bubbles: true })),
  )
  moves.observe(document.body, { childList: true, subtree: true })
  await pass.nth(19).click()
  await told('该记录已被处理')
  await expect.poll(() => pass.elements().length).toBe(waiting - 1)
  // Has to stop before the next steps, whose own changes to the page would set off more taps.
  moves.disconnect()
  await expect.element(page.getByText('已选2条')).toBeVisible()
  // One more than before: the refused decision itself, and none from the taps in between.
  expect(await decisions()).toHaveLength(before.length + 1)

  // One tap alone deletes nobody's post.
  const remove = page.getByRole('button', { name: '删除', exact: true }).first()
  // Clicks again until the question is up, since a tap soon after the list has moved may be
  // ignored.
  await expect
    .poll(async () => (await remove.click(), question.value?.content))
    .toBe('确定要删除这条内容吗？')
  question.value?.answer(false)
  expect(await decisions()).toHaveLength(before.length + 1)
})

test('posts with forbidden words aren’t passed unseen among others', async () => {
  await open(forumAdmin)
  const before = await decisions()
  await page.getByRole('checkbox', { name: '全选' }).click()
  // The last button passes all ticked posts at once.
  await pass.last().click()
  await expect.poll(() => question.value?.content).toMatch(/^其中\d+条检测到敏感词/)
  question.value?.answer(false)
  expect(await decisions()).toEqual(before)
})

test('whoever loses the right in the middle of a queue reads so in place of the posts', async () => {
  await open(forumAdmin)
  const forums = [1, 18]
  // Takes the right away after the queue has loaded, so the page learns of it only from the answer
  // to the tap.
  for (const fid of forums) await tellSite('appoint', { uid: forumAdmin, fid, on: false })
  await pass.first().click()
  await told('您没有管理权限')
  await expect.poll(() => pass.elements().length).toBe(0)
  await expect.element(page.getByText('您没有管理权限')).toBeVisible()
  // The next test opens the queue as the same moderator and needs these rights back.
  for (const fid of forums) await tellSite('appoint', { uid: forumAdmin, fid, on: true })
})

test('a moderator passes only the text that they have read', async () => {
  await open(forumAdmin)
  const before = await decisions()
  const reply = await auditThreadList({ fid: '', type: 'all', page: 1, row: 10 })
  const posts = isOk(reply) ? reply.data : []
  const summary = '这里后来改成了广告'
  // Changes only the first post, the one that is tapped next. The page still shows its old text.
  const data = posts.map((post, place) => (place ? post : { ...post, title: summary, summary }))
  await tellSite('fault', { path: 'vyapi/com/auditThreadList', body: { code: 200, msg: 'ok', data } })
  await pass.first().click()
  await told('内容有修改，请核对后再通过')
  await expect.element(page.getByText(summary).first()).toBeVisible()
  expect(await decisions()).toEqual(before)
  // The same tap now goes through, because the new text has been on the screen.
  await pass.first().click()
  await told('已通过')
  // The changed answer was set without `times`, so it is ended here by naming the path alone.
  await tellSite('fault', { path: 'vyapi/com/auditThreadList' })
})
