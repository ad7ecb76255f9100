/*
 * Checks how drafts are deleted and where they are taken up again. The first two tests click
 * through mounted components against the test site, whose faults and call records they set and
 * read with tellSite; the last one maps drafts to editor pages without mounting anything.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../test/mount'
import { logIn, tellSite } from '../../../test/site'
import { told } from '../../../test/toasts'
import DraftLists from './DraftLists.vue'
import Drafts from './Drafts.vue'
import { editorOf, kindOfPost } from './postKinds'

test('a refused deletion leaves the draft where it is; a good one takes it away, though its answer got lost', async () => {
  await logIn(1)
  const path = 'vyapi/com/user_draft_del'
  // The fault holds for one call, so the second deletion below meets the next fault and not this
  // one.
  await tellSite('fault', { path, refuse: '草稿正在使用', times: 1 })
  const onGone = vi.fn()
  mount(Drafts, { type: 'video', onGone })
  const draft = page.getByText('一分钟看完环湖日出')
  await page.getByRole('button', { name: '更多' }).click()

  await page.getByRole('button', { name: '删除草稿' }).click()
  // The toast comes with the refusal; waiting for it makes sure that the two checks below look at
  // the state after the answer.
  await told('草稿正在使用')
  await expect.element(draft).toBeInTheDocument()
  expect(onGone).not.toHaveBeenCalled()

  // The site answers 500 although the deletion is done, so the draft has to go and onGone has to
  // be called once all the same.
  await tellSite('fault', { path, status: 500, done: true, times: 1 })
  await page.getByRole('button', { name: '更多' }).click()
  await page.getByRole('button', { name: '删除草稿' }).click()
  await expect.element(draft).not.toBeInTheDocument()
  await expect.poll(() => onGone.mock.calls.length).toBe(1)
})

test('the page of drafts deletes a questionnaire by its own call', async () => {
  await logIn(1)
  mount(DraftLists, { tabs: [{ value: 'question', name: '问卷' }], type: 'question', untitled: '无内容' })
  await page.getByRole('button', { name: '更多' }).click()
  await page.getByRole('button', { name: '删除草稿' }).click()
  await expect.element(page.getByText('暂无草稿')).toBeInTheDocument()
  // An empty list alone would not show which call emptied it, so the site's record is asked for
  // this path.
  expect(await tellSite('calls', { path: 'vyapi/question/deleteQuestionnaire' })).toHaveLength(1)
})

// Types count alike as numbers and as strings. For type 1, is_weibo decides between two editors,
// and a missing one means the same as 0.
test.each<[draft: Parameters<typeof kindOfPost>[0], editor: string]>([
  [{ type: 1, is_weibo: 0 }, 'publish'],
  [{ type: '1' }, 'publish'],
  [{ type: 1, is_weibo: '1' }, 'weibo'],
  [{ type: 6 }, 'video'],
  [{ type: '12' }, 'quiz'],
  [{ type: 11 }, 'questionnaire/questionnaire'],
])('a draft %j goes on in the editor %s', (draft, editor) => {
  expect(editorOf(kindOfPost(draft))).toBe(`/packageE/publish/${editor}`)
})
