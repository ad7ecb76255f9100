import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { computed, h, ref } from 'vue'
import { loading } from '@/kit/dialogs'
import KitDialogs from '@/kit/KitDialogs.vue'
import { back } from '@/kit/navigation'
import { mount } from '../../../test/mount'
import { logIn, tellSite } from '../../../test/site'
import { told } from '../../../test/toasts'
import UploadImages from './UploadImages.vue'
import { type PictureEntry, storedPaths, waitForPictures } from './usePictureUploads'

// Keeps the real picker away.
vi.spyOn(HTMLInputElement.prototype, 'showPicker').mockImplementation(() => {})

/** Answers the system's picker; without files the member has closed it. */
async function pick(...types: string[]) {
  await expect.poll(() => document.querySelector('input[type=file]')).not.toBeNull()
  const input = document.querySelector<HTMLInputElement>('input[type=file]')
  const files = new DataTransfer()
  types.forEach((type, index) => files.items.add(new File(['...'], `${index}`, { type })))
  if (input) input.files = files.files
  input?.dispatchEvent(new Event(types.length ? 'change' : 'cancel'))
}

async function uploadList(before: PictureEntry[] = []) {
  await logIn(1)
  const pictures = ref(before)
  const paths = computed(() => storedPaths(pictures.value))
  mount(() => [
    h(UploadImages, {
      showList: pictures.value,
      'onUpdate:showList': (list: PictureEntry[]) => (pictures.value = list),
    }),
    h(KitDialogs),
  ])
  return { pictures, paths, choose: () => page.getByRole('button', { name: '添加图片' }).click() }
}

test('pictures keep their order and their paths; a refused one goes and leaves the others', async () => {
  const { pictures, paths, choose } = await uploadList([{ filePath: '/public/before.png' }])
  await choose()
  await pick('image/png', 'text/plain', 'image/gif')
  const endings = () => paths.value.map(path => path.split('.').pop())
  await expect.poll(endings).toEqual(['png', 'gif'])
  await told('请选择图片')
  await expect.poll(() => loading.value).toBeUndefined()
  expect(pictures.value.map(({ progress }) => progress)).toEqual([undefined, 100, 100])

  // The first picture has no path of its own: the second one's goes.
  await page.getByRole('button', { name: '删除图片' }).nth(1).click()
  await page.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => paths.value.join()).toMatch(/^[^,]+gif$/)
  expect(pictures.value).toHaveLength(2)
})

test('one tap sends all that a lost line has kept back; one that is still on its way can be removed', async () => {
  const { pictures, paths, choose } = await uploadList()
  await tellSite('fault', { path: 'vyapi/common/uploadPicture', status: 500 })
  await choose()
  await pick('image/png', 'image/gif', 'image/png')
  const retry = page.getByRole('button', { name: '重新上传' })
  await expect.poll(() => retry.elements().length).toBe(3)

  await tellSite('fault', { path: 'vyapi/common/uploadPicture', delay: 60_000 })
  await retry.first().click()
  await page.getByRole('button', { name: '删除图片' }).first().click()
  await tellSite('answer', { path: 'vyapi/common/uploadPicture' })
  await expect.poll(() => paths.value.length).toBe(3)
  await page.getByRole('button', { name: '确定' }).click()
  await expect.poll(() => pictures.value).toHaveLength(2)
})

test.each([
  { code: 400, msg: '图片太大', data: { path: 'a.png' } },
  { code: 200, msg: '操作成功', data: { id: 5, info: '没有存储空间' } },
])('a refused picture goes, whatever comes with the refusal: %o', async body => {
  const { pictures, choose } = await uploadList()
  await tellSite('fault', { path: 'vyapi/common/uploadPicture', body, times: 1 })
  await choose()
  await pick('image/png')
  await told(body.data.info ?? body.msg)
  await expect.poll(() => pictures.value).toEqual([])
})

test('a closed picker changes nothing', async () => {
  const { pictures, choose } = await uploadList()
  await choose()
  await pick()
  await expect.poll(() => document.querySelector('input[type=file]')).toBeNull()
  expect(pictures.value).toEqual([])
})

test('nobody waits for the pictures of a page that was closed', async () => {
  const { pictures, choose } = await uploadList()
  await tellSite('fault', { path: 'vyapi/common/uploadPicture', delay: 60_000 })
  await choose()
  await pick('image/png')
  await expect.poll(() => pictures.value).toHaveLength(1)
  const waiting = waitForPictures(() => pictures.value)
  await back()
  expect(await waiting).toBeUndefined()
})
