import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { mount } from '../../../../test/mount'
import CoverImages from './CoverImages.vue'

const { previewImages } = vi.hoisted(() => ({ previewImages: vi.fn() }))
vi.mock('@/kit/previewImages', () => ({ previewImages }))

const picture = (number: number) => ({ image: `/picture-${number}.jpg?sign=1`, width: 800, height: 800 })
const pictures = (count: number) => Array.from({ length: count }, (_, index) => picture(index))
const short = { isShort: true, most: 9 }
const tiles = () => page.getByRole('button').all()

test.each<[InstanceType<typeof CoverImages>['$props'], number, string]>([
  [{ most: 3, images: pictures(5) }, 3, ''],
  [{ most: 2, images: pictures(5) }, 2, ''],
  [{ ...short, images: pictures(9) }, 9, ''],
  [{ ...short, images: pictures(12) }, 9, '+3'],
  [{ ...short, images: [{ ...picture(1), format: 'GIF' }] }, 1, 'GIF'],
  [{ ...short, images: [{ image: '/1', width: 300, height: 700 }] }, 1, '长图'],
  [{ ...short, images: [{ image: '/1', width: 300, height: 600 }] }, 1, ''],
  [{ ...short, images: [{ image: '/1', width: 300, height: 700 }], unpaid: true }, 1, ''],
])('%o draws %i pictures, marked "%s"', (props, count, text) => {
  mount(CoverImages, props)
  expect(tiles()).toHaveLength(count)
  expect(
    tiles()
      .map(tile => tile.element().textContent)
      .join(''),
  ).toBe(text)
})

test('a tapped picture opens among all pictures of the post, in full', async () => {
  mount(CoverImages, { ...short, images: pictures(12) })
  await page.getByLabelText('查看第9张图片').click()
  const addresses = pictures(12).map(({ image }) => image.replace('?sign=1', ''))
  expect(previewImages).toHaveBeenCalledWith(addresses, 8)
})
