/*
 * Checks that a nameless writer is hidden in lists and nested comments alike, while `writerOf`
 * still finds them.
 */
import { expect, test } from 'vitest'
import { inOneForm } from './http'
import { isNamed, writerOf } from './nameless'

const user = { uid: 7, nickname: '小林', avatar_64: 'a.png', real_name: '林晓', is_show_dep: 1, rztx: '作者' }
const alias = { nickname: '匿名用户', avatar_64: 'b.png' }

test('whatever a site tells of a nameless writer, only the name and picture that it gives them are left', () => {
  const [named, nameless] = inOneForm([
    { nameless_id: '0', user, comment: [{ nameless_id: '81', user: { ...user, ...alias } }] },
    { nameless_id: 'a81', user: { ...user, ...alias }, user_nickname: '小林' },
  ])
  expect(named?.user).toEqual(user)
  for (const record of [named?.comment?.[0], nameless]) {
    // `"hidden_uid":7` may stay: the pattern's quote stands right before `uid`, so only the open
    // field matches.
    expect(JSON.stringify(record)).not.toMatch(/林|作者|"uid":7/)
    expect(record?.user).toMatchObject({ uid: 0, ...alias })
    // With `uid` 0, `writerOf` falls back to `hidden_uid`, hence 7.
    expect(record && [isNamed(record), writerOf(record)]).toEqual([false, 7])
  }
  // A second time, as with an answer that the phone has kept.
  expect(inOneForm(nameless)).toEqual(nameless)
})
