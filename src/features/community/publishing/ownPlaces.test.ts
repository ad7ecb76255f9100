/*
 * Publishes posts on the test site and looks for them where `placeFor` says they will stand,
 * leaving `arrivedIn` to pick those that match the sent body and are not in `before`.
 */
import { expect, test } from 'vitest'
import { sendThread, type ThreadFields } from '@/api/publishing'
import { isOk } from '@/api/reply'
import { noByline } from '@/ui/publishing/byline'
import { arrivedIn } from '@/ui/publishing/sendOnce'
import { logIn } from '../../../../test/site'
import { placeFor } from './ownPlaces'
import { bodyOf, emptyWriting, signed, type Writing } from './writing'

/** A short post without a text. */
const pictured = (...pictures: string[]): Writing => ({
  ...emptyWriting(2),
  pictures: pictures.map(path => ({ filePath: path, src: { path } })),
})
const publish = (writing: Writing) => sendThread<ThreadFields>(signed(bodyOf(writing), noByline))
/**
 * Gives ids as numbers, so that one result can be passed back as `before`. Without a good answer
 * it gives undefined, which is not the same as an empty list.
 */
async function arrived(writing: Writing, before: number[] = []) {
  const body = bodyOf(writing)
  const own = await placeFor(writing, body)()
  return isOk(own) ? arrivedIn(own.data, { body, before }).map(({ id }) => Number(id)) : undefined
}

test('a post of pictures alone is not taken for another one, nor for one that was there before', async () => {
  await logIn(1)
  const taken = pictured('/public/member/a.png', '/public/member/b.png')
  await publish(taken)
  expect(await arrived(pictured('/public/member/c.png'))).toEqual([])
  const found = await arrived(taken)
  expect(found).toHaveLength(1)
  // The same post is looked for again, but its id is now known from before, so nothing counts as
  // new.
  expect(await arrived(taken, found)).toEqual([])
})

test('a long post of one picture in its text is known again', async () => {
  await logIn(1)
  const post: Writing = { ...emptyWriting(1), content: '<p><img src="/public/member/a.png"></p>' }
  await publish(post)
  expect(await arrived(post)).not.toEqual([])
})
