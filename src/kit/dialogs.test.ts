/*
 * Opens questions, choices and the loading mask through the functions of the dialogs module, with
 * KitDialogs mounted to draw them, and ends the questions by history, by a new page or by taps.
 * The promise from each ask or choose shows how it ended. The open question and the stack of pages
 * are module state that the tests share, so a page pushed here is also taken back.
 */
import { expect, test, vi } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { mount } from '../../test/mount'
import { ask, choose, showLoading } from './dialogs'
import KitDialogs from './KitDialogs.vue'
import { back, push, topPage } from './navigation'

test('"back" is a no to an open question, and leaves the page below alone', async () => {
  mount(KitDialogs)
  const asking = topPage.value
  const answer = ask({ content: '删除？' })
  await expect.element(page.getByText('删除？')).toBeVisible()
  // Goes through the browser itself, as the member's own "back" would, not through the kit's
  // `back`.
  history.back()
  expect(await answer).toBe(false)
  await expect.element(page.getByText('删除？')).not.toBeInTheDocument()
  expect(topPage.value).toBe(asking)
})

test('a question is over once another page lies on the one that asked', async () => {
  mount(KitDialogs)
  const answer = ask({ content: '删除？' })
  await expect.element(page.getByText('删除？')).toBeVisible()
  // Nobody taps an answer here: the watcher in `show` sees that the top page is no longer the one
  // that asked, and answers false.
  await push('/packageA/set/set')
  expect(await answer).toBe(false)
  await expect.element(page.getByText('删除？')).not.toBeInTheDocument()
  await back()
})

test('a question asked by the answer to another stays; choosing none of several answers is a no', async () => {
  mount(KitDialogs)
  // An answer clears the open question before its promise resolves, so the question asked in
  // `then` isn't wiped out by the end of the first.
  const answers = [ask({ content: '第一个问题' }).then(() => choose(['蓝', '红'], { content: '第二个问题' }))]
  await page.getByRole('button', { name: '确定' }).click()
  await expect.element(page.getByText('第一个问题')).not.toBeInTheDocument()
  await page.getByRole('button', { name: '红' }).click()
  // Asked only after "红" is tapped: `show` answers a question that is still open with false, which
  // would turn "红" into undefined.
  answers.push(choose(['蓝', '红'], { content: '第三个问题' }))
  await page.getByRole('button', { name: '取消' }).click()
  expect(await Promise.all(answers)).toEqual(['红', undefined])
})

test('the second half of a double tap reaches neither what lies behind the question nor the next one', async () => {
  mount(KitDialogs)
  const behind = vi.fn()
  document.addEventListener('click', ({ target }) => {
    if (target instanceof Element && !target.closest('dialog')) behind()
  })
  const answer = ask({ content: '删除？' })
  const next = vi.fn()
  void answer.then(() => ask({ content: '真的？' })).then(next)
  await userEvent.dblClick(page.getByText('确定'))
  expect(await answer).toBe(true)
  expect(behind).not.toHaveBeenCalled()
  await expect.element(page.getByText('删除？')).not.toBeInTheDocument()
  // Any answer to the second question, yes or no, would have called `next`, so that question is
  // still open.
  expect(next).not.toHaveBeenCalled()
})

test('a tap beside the question is a no', async () => {
  mount(KitDialogs)
  const told = vi.fn()
  void ask({ content: '删除？' }).then(told)
  // The first clicks may come before the dialog is drawn and hit the page, so the click is
  // repeated until the answer arrives. Made without a `detail`, it counts as 0, and
  // `ignoreSecondTaps` lets such clicks pass.
  await vi.waitFor(() => {
    document.elementFromPoint(2, 2)?.dispatchEvent(new MouseEvent('click', { bubbles: true }))
    expect(told).toHaveBeenCalledWith(false)
  })
})

test('while something is sent, the page rests under a mask, but not the way back', async () => {
  mount(KitDialogs)
  // The promise never settles, so the indicator is never taken away while the points are measured.
  void showLoading(new Promise(() => {}), '上传中', { mask: true })
  await expect.element(page.getByText('上传中')).toBeVisible()
  const isCovered = (x: number, y: number) => !!document.elementFromPoint(x, y)?.closest('.mask')
  expect([isCovered(22, 22), isCovered(22, 60), isCovered(60, 22)]).toEqual([false, true, true])
})
