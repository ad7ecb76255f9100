/*
 * Checks that `byFans` takes over the nickname and shortens the count, 15,000 becoming 1.5w.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { byFans } from './rankedMember'

test('a board shortens the number of those who follow a member', () => {
  setActivePinia(createPinia())
  expect(byFans({ uid: 1, nickname: '晚风', avatar: '', fans: 15_000 })).toMatchObject({
    name: '晚风',
    score: '1.5w',
  })
})
