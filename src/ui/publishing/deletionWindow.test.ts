import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { useInit } from '@/store/init'
import { isDelWindowExpired, loadDelWindowScope } from './deletionWindow'

beforeEach(() => setActivePinia(createPinia()))

const ago = (hours: number) => Date.now() / 1000 - hours * 3600
const post = { type: 1 as const }
const short = { type: 1 as const, is_weibo: 1 as const }

test.each([
  ['within the window', post, { create_new_time: ago(1.9) }, false],
  ['after it', post, { create_new_time: ago(2.1) }, true],
  ['below a kind of post that has none', short, { create_new_time: ago(50) }, false],
  ['with a text where others have the time', post, { create_time: '昨天', send_time: ago(3) }, true],
  ['without a time', post, { create_time: '昨天' }, false],
])('a comment %s', async (_, post, comment, expired) => {
  useInit().config.del_comment_window = '2'
  await loadDelWindowScope(2)
  expect(isDelWindowExpired('comment', comment, post)).toBe(expired)
})
