/*
 * Checks in a browser that the photo form refuses to save more than nine photos when one of them
 * comes from a kept draft and not from a choice just made.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { phoneItem } from '@/kit/storage'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import PhotosForm from './PhotosForm.vue'

test('a tenth photo that an earlier visit has added isn’t saved', async () => {
  await logIn(1)
  const added = [{ filePath: '/a.png', src: { id: 1, path: '/a.png' } }]
  // Must be stored before the form is mounted, which then takes it up.
  phoneItem('writing.1.photos').set({ time: Date.now(), writing: { added } })
  mount(PhotosForm)
  const remove = page.getByRole('button', { name: '删除图片' })
  // Nine photos from the site and the added one.
  await expect.poll(() => remove.elements().length).toBe(10)
  await page.getByRole('button', { name: '保存' }).click()
  await told('最多只能选择9张图片')
  expect(await tellSite('calls', { path: 'vyapi/user/editCard' })).toEqual([])
})
