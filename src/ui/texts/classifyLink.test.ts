import { expect, test } from 'vitest'
import { classifyLink } from './classifyLink'

const site = { deployAddress: 'https://our.host/#/', trusted: ['https://friend.example/a'] }
const post = '/packageA/post-page/post-page'

test.each([
  [`https://our.host/#${post}?id=12&code=x`, { page: `${post}?id=12` }],
  [`https://our.host/#${post}?activityId=5&h5guide=1`, { page: `${post}?activityId=5` }],
  [
    'https://our.host/?from=x#/pages/index/index',
    { href: 'https://our.host/?from=x#/pages/index/index', isSafe: true },
  ],
  [
    'https://our.host/public/uploads/a.html',
    { href: 'https://our.host/public/uploads/a.html', isSafe: false },
  ],
  ['https://friend.example/a', { href: 'https://friend.example/a', isSafe: true }],
  ['https://our.host.evil.example/', { href: 'https://our.host.evil.example/', isSafe: false }],
  [
    'https://evil.example/?https://our.host/',
    { href: 'https://evil.example/?https://our.host/', isSafe: false },
  ],
  ['javascript:alert(1)', undefined],
  ['https://', undefined],
])('%s', (link, where) => {
  expect(classifyLink(link, site)).toEqual(where)
})
