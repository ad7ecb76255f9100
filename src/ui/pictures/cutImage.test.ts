/*
 * Checks the addresses that cutImage builds for pictures on the site itself and in an object
 * store.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { useInit } from '@/store/init'
import { cutImage } from './cutImage'

const stored = 'https://b-1.cos.ap-x.myqcloud.com/a.jpg'
// Sides are truncated before they are doubled: 20.5 becomes 20, then 40. A side of 0 drops out of
// the ali address, so 0 x 300 asks for h_600 alone.
test.each([
  ['/uploads/a.jpg?v=1', 'fill', 100, 80, {}, '/uploads/a.jpg_200x160m1'],
  [stored, 'fit', 0, 300, { ali_video_is_open: 1 }, `${stored}?x-oss-process=image/resize,m_lfit,h_600`],
  [
    stored,
    'fill',
    10,
    20.5,
    { ali_video_is_open: '1' },
    `${stored}?x-oss-process=image/resize,m_fill,w_20,h_40`,
  ],
  [`${stored}?v=1`, 'fill', 100, 80, {}, `${stored}?imageMogr2/thumbnail/400x600`],
  [`${stored}?v=1`, 'fill', 100, 80, { tencent_video_is_open: 0 }, stored],
] as const)('%s, to %s, %d x %d, with %j', (address, mode, width, height, settings, cut) => {
  // A new store for each row keeps the settings of one row out of the next.
  setActivePinia(createPinia())
  Object.assign(useInit().config, { picture_magnification: '2' }, settings)
  expect(cutImage(address, mode, width, height)).toBe(cut)
})
