import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../test/mount'
import { ask } from './dialogs'
import KitDialogs from './KitDialogs.vue'
import { topPage } from './navigation'

test('"back" is a no to an open question, and leaves the page below alone', async () => {
  mount(KitDialogs)
  const asking = topPage.value
  const answer = ask({ content: '删除？' })
  await expect.element(page.getByText('删除？')).toBeVisible()
  history.back()
  expect(await answer).toBe(false)
  await expect.element(page.getByText('删除？')).not.toBeInTheDocument()
  expect(topPage.value).toBe(asking)
})
