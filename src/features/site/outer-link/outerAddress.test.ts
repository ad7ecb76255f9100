import { expect, test } from 'vitest'
import { parseAddress } from '@/kit/address'
import { outerAddress } from './outerAddress'

test.each([
  ['https%3A%2F%2Fa.cn%2Fx%3Fb%3D1%26c%3D%25E4%25B8%25AD%23top', 'https://a.cn/x?b=1&c=%E4%B8%AD#top'],
  ['https://a.cn/x?b=1&c=%E4%B8%AD', 'https://a.cn/x?b=1&c=%E4%B8%AD'],
  ['HTTP://a.cn', 'HTTP://a.cn'],
  ['javascript:alert(1)', undefined],
  ['//a.cn', undefined],
  ['https://', undefined],
  ['', undefined],
])('outside address in "?url=%s"', (written, address) => {
  const { query } = parseAddress(`/packageB/publish/outer-link?url=${written}`)
  expect(outerAddress(query)).toBe(address)
})
