import { createPinia, setActivePinia } from 'pinia'
import { expect, test } from 'vitest'
import { baseUrl } from '@/api/settings'
import { byFans } from './rankedMember'

test.each([
  ['a path on the back end', '/public/upload/a.jpg', `${baseUrl}public/upload/a.jpg`],
  [
    'a whole address, however it is written',
    'HTTPS://pictures.example/a.jpg',
    'HTTPS://pictures.example/a.jpg',
  ],
  ['nothing', '', ''],
])("a member's picture is given as %s", (_, avatar, address) => {
  setActivePinia(createPinia())
  expect(byFans({ uid: 1, nickname: '晚风', avatar, fans: 15_000 })).toMatchObject({
    avatar: address,
    score: '1.5w',
  })
})
