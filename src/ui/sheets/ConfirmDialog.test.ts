import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../test/mount'
import ConfirmDialog from './ConfirmDialog.vue'

const buttons = { cancelText: '取消', confirmText: '确定' }
const tap = (name: string) => page.getByRole('button', { name }).click()

const openable = () => mount(ConfirmDialog)

test('a question without a callback does not run the one before', async () => {
  const dialog = openable()
  const deletePost = vi.fn()
  dialog.open({ ...buttons, content: '删除？', confirmFn: deletePost })
  await tap('取消')
  dialog.open({ ...buttons, content: '已保存' })
  await tap('确定')
  await expect.element(page.getByRole('alertdialog')).not.toBeInTheDocument()
  expect(deletePost).not.toHaveBeenCalled()
})

test('a question asked by the answer to another stays; "back" cancels it', async () => {
  const dialog = openable()
  const cancelFn = vi.fn()
  const second = { ...buttons, content: '第二个问题', cancelFn }
  dialog.open({ ...buttons, content: '第一个问题', confirmFn: () => dialog.open(second) })
  await tap('确定')
  await expect.element(page.getByText('第一个问题')).not.toBeInTheDocument()
  await expect.element(page.getByText('第二个问题')).toBeVisible()
  history.back()
  await expect.element(page.getByText('第二个问题')).not.toBeInTheDocument()
  expect(cancelFn).toHaveBeenCalledOnce()
})
