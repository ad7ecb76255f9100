/*
 * Checks the pure helpers for pictures: how a side grows with the font level, how a source becomes
 * a full address, and when an address asks the store for a crop.
 */
import { expect, test } from 'vitest'
import { baseUrl } from '@/api/settings'
import { croppedAddress, pictureAddress, pictureSide } from './picture'

// 81rpx is 40.5 px, which is cut to 40 before the level's 2 px are added: 42 px, written as 84rpx.
// A percentage stays as it is at both levels.
test.each([
  [20, '40rpx', '44rpx', 22],
  ['80rpx', '80rpx', '84rpx', 42],
  ['81rpx', '80rpx', '84rpx', 42],
  ['40px', '40px', '42px', 42],
  ['100%', '100%', '100%', undefined],
] as const)('a side of %j is %s, or %s at the large level', (size, normal, large, px) => {
  expect(pictureSide(size, 0).grown).toBe(normal)
  // A percentage has no px at all; toEqual takes a missing key and undefined for the same.
  expect(pictureSide(size, 2)).toEqual({ grown: large, px, given: expect.anything() })
})

// Only a % without two hex digits after it is escaped, so sequences that are already encoded are
// not encoded twice.
test.each([
  ['empty-1.png', `${baseUrl}public/frontend/icons/empty-1.png`],
  ['/public/frontend/forum/close.min.png', `${baseUrl}public/frontend/forum/close.min.png`],
  ['upload/forum/9.png', `${baseUrl}upload/forum/9.png`],
  ['HTTPS://a.cn/a.png', 'HTTPS://a.cn/a.png'],
  ['//a.cn/a.png', '//a.cn/a.png'],
  ['https://a.cn/100%/%E6%BE%9C.png', 'https://a.cn/100%25/%E6%BE%9C.png'],
  [5, ''],
])('address of %j', (src, address) => expect(pictureAddress(src)).toBe(address))

const config = { picture_cdn_url: 'https://cdn.site.cn', picture_customization_url: '' }
const cut = '?imageMogr2/crop/80x60/gravity/center'
// An underscore counts as part of a word, so a_200x200 does not pass for a size in the address,
// while /200x200/ does and stays untouched with its query.
test.each([
  ['https://b-1.cos.ap-x.myqcloud.com/a.jpg?v=2', `https://b-1.cos.ap-x.myqcloud.com/a.jpg${cut}`],
  ['https://cdn.site.cn/a_200x200.jpg', `https://cdn.site.cn/a_200x200.jpg${cut}`],
  ['https://cdn.site.cn/200x200/a.jpg?v=2', 'https://cdn.site.cn/200x200/a.jpg?v=2'],
  ['https://b.oss-cn.aliyuncs.com/a.jpg?v=2', 'https://b.oss-cn.aliyuncs.com/a.jpg?v=2'],
  ['https://elsewhere.cn/a.jpg?v=2', 'https://elsewhere.cn/a.jpg?v=2'],
])('crop of %s', (address, cropped) => expect(croppedAddress(address, 80, 60, config)).toBe(cropped))
