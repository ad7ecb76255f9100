/*
 * Drives the deletion form in a browser against a test site that is told to fail twice, first by
 * refusing, then by losing the answer. It follows the remark, the messages, the page stack and the
 * calls sent.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { pageStack, push, topPage } from '@/kit/navigation'
import { mount } from '../../../../../test/mount'
import { logIn, tellSite } from '../../../../../test/site'
import { told } from '../../../../../test/toasts'
import PostDeletion from './PostDeletion.vue'

test('a refused deletion keeps what was said; a good one leads past the page of the post, though its answer got lost', async () => {
  await logIn(2)
  mount({ render: () => undefined })
  // Taken before the post's page and the form are pushed, so returning to this length means that
  // both are gone.
  const open = pageStack.value.length
  await push('/packageA/post-page/post-page?id=2')
  await push('/packageA/post-page/post-delate?type=forum&id=2&to_uid=5&text=x')
  mount(PostDeletion)

  const submit = page.getByRole('button', { name: '提交' })
  const remark = page.getByRole('textbox', { name: '具体原因' })
  await page.getByRole('radio', { name: '重复发布' }).click()
  await remark.fill('昨天已经发过')
  await tellSite('fault', { path: 'vyapi/com/deleteCom', refuse: '今天不能删除', times: 1 })
  await submit.click()
  await told('今天不能删除')
  await expect.element(remark).toHaveValue('昨天已经发过')

  // The answer is an error although the deletion is done, and the form still has to report
  // success.
  await tellSite('fault', { path: 'vyapi/com/deleteCom', status: 500, done: true, times: 1 })
  await submit.dblClick()
  await told('删除成功')
  await submit.click()
  await expect.poll(() => pageStack.value.length).toBe(open)
  expect(topPage.value?.route).toBe('test/page')
  const calls = await tellSite<{ fields: object }[]>('calls', { path: 'vyapi/com/deleteCom' })
  // One refused call and one for the double click; the click after success sent nothing.
  expect(calls).toHaveLength(2)
  expect(calls[1]?.fields).toMatchObject({ del_type: 'forum_admin', delete_type: 4 })
})
