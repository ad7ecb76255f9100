/*
 * Runs `classifyLink` on links to the app's pages, to files on its own host, to strangers and to
 * nowhere, with one trusted address.
 */
import { expect, test } from 'vitest'
import { deployAddress } from '@/api/settings'
import { startNavigation } from '@/kit/navigation'
import { classifyLink } from './classifyLink'

const post = '/packageA/post-page/post-page'
const home = '/pages/index/index'
const { hostname, origin, pathname } = new URL(deployAddress)

// Pages are registered without their leading slash, while the expected addresses have it.
startNavigation({ [post.slice(1)]: { title: '' }, [home.slice(1)]: { title: '', tab: 0 } }, home)

test.each([
  [`${deployAddress}${post.slice(1)}?id=12&h5guide=1`, { page: `${post}?id=12` }],
  [`${origin}${pathname}?from=x#${home}`, { page: home }],
  [deployAddress, { page: home }],
  [`${post}?activityId=5`, { page: `${post}?activityId=5` }],
  [`${origin}/public/uploads/a.html`, { href: `${origin}/public/uploads/a.html`, isSafe: false }],
  ['https://friend.example/a', { href: 'https://friend.example/a', isSafe: true }],
  [`https://${hostname}.evil.example/`, { href: `https://${hostname}.evil.example/`, isSafe: false }],
  [`https://evil.example/#${post}`, { href: `https://evil.example/#${post}`, isSafe: false }],
  ['javascript:alert(1)', undefined],
  ['https://', undefined],
])('%s', (link, where) => {
  // Trust goes by the whole link, so neither the site's own host nor one that merely begins with
  // its name is safe.
  expect(classifyLink(link, ['https://friend.example/a'])).toEqual(where)
})
