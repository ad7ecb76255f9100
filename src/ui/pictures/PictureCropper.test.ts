import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../test/mount'
import { tellSite } from '../../../test/site'
import PictureCropper from './PictureCropper.vue'

const wide = '/public/upload/lake-1-1200x600.svg'
const sizeOf = async (file: string) => {
  const { width, height } = await createImageBitmap(await (await fetch(file)).blob())
  return [width, height]
}

test('a stored picture is cut to the ratio, also after a turn, and stays until it is stored again', async () => {
  const isWanted: (() => boolean)[] = []
  const store = vi.fn(async (file: string, picture: string, isStill: () => boolean) => {
    isWanted.push(isStill)
    return Boolean(file && picture) && isWanted.length > 1
  })
  const cropper = mount(PictureCropper, { store, width: 400 })
  await cropper.open({ ratio: 4 / 3, picture: wide })
  await page.getByRole('button', { name: '旋转' }).click()

  await page.getByRole('button', { name: '上传' }).click()
  await expect.poll(() => store.mock.calls.length).toBe(1)
  expect(await sizeOf(store.mock.calls[0]?.[0] ?? '')).toEqual([400, 300])
  expect(isWanted[0]?.()).toBe(true)

  await page.getByRole('button', { name: '上传' }).click()
  await expect.poll(() => page.getByRole('dialog').query()).toBeNull()
  expect(isWanted[0]?.()).toBe(false)
})

test('of a photo with more pixels than an iPhone’s canvas takes, the same part is cut', async () => {
  const draw = CanvasRenderingContext2D.prototype.drawImage
  vi.spyOn(CanvasRenderingContext2D.prototype, 'drawImage').mockImplementation(function (
    this: CanvasRenderingContext2D,
    ...given: unknown[]
  ) {
    const { width, height } = this.canvas
    if (width * height <= 4096 ** 2) Reflect.apply(draw, this, given)
  })
  const store = vi.fn(async () => true)
  const cropper = mount(PictureCropper, { store, width: 400 })
  await cropper.open({ picture: '/public/upload/lake-1-6000x4000.svg' })
  await page.getByRole('button', { name: '预览' }).click()
  const cut = document.querySelector('canvas')
  expect(cut?.getContext('2d')?.getImageData(200, 200, 1, 1).data[3]).toBe(255)
})

test('a photo that this phone can’t draw is cut from the copy that the back end draws', async () => {
  await tellSite('fault', {
    path: 'vyapi/common/uploadPicture',
    body: { code: 200, msg: 'ok', data: { path: wide } },
  })
  const store = vi.fn(async () => true)
  const cropper = mount(PictureCropper, { store })
  await cropper.open({ picture: `${URL.createObjectURL(new Blob(['ftypheic']))}#photo.heic` })
  await page.getByRole('button', { name: '上传' }).click()
  await expect.poll(() => store.mock.calls.length).toBe(1)
})
