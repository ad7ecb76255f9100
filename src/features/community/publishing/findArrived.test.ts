/*
 * Publishes posts on the test site and then treats their answers as lost, to see whether
 * `findArrived` recognises the right one and `tellIfTwice` notices doubles. Most posts have no
 * words, so their pictures or the ids known beforehand must decide.
 */
import { expect, test } from 'vitest'
import { sendThread, type ThreadFields } from '@/api/publishing'
import { dialogs } from '@/kit/dialogs'
import { noByline } from '@/ui/publishing/byline'
import type { Id } from '@/api/reply'
import { logIn } from '../../../../test/site'
import { findArrived, idsBefore, tellIfTwice } from './findArrived'
import { bodyOf, emptyWriting, signed, type Writing } from './writing'

/** A short post without a text, whose answer got lost. */
const lost = (...pictures: string[]) =>
  unanswered({ ...emptyWriting(2), pictures: pictures.map(path => ({ filePath: path, src: { path } })) })

/**
 * The body is built before `unanswered` is attached to the same object. An empty `before` means
 * that any matching post counts as new.
 */
function unanswered(writing: Writing) {
  return Object.assign(writing, {
    unanswered: { body: signed(bodyOf(writing), noByline), before: [] as Id[] },
  })
}

test('a post of pictures alone is not taken for another one', async () => {
  await logIn(1)
  const taken = lost('/public/member/a.png', '/public/member/b.png')
  await sendThread<ThreadFields>(taken.unanswered.body)
  expect(await findArrived(lost('/public/member/c.png'))).toBe(false)
  expect(await findArrived(taken)).toBe(true)
  expect(taken).toMatchObject({ id: expect.anything() })
  // The same post once more: the one that was there before isn't it.
  const again = lost('/public/member/a.png', '/public/member/b.png')
  // The ids are read after the first post was published, so its own id is among them and it can't
  // be taken for this one.
  again.unanswered.before = (await idsBefore(again, again.unanswered.body)) ?? []
  expect(await findArrived(again)).toBe(false)
})

test('a post that stands there twice is told, and one after the other isn’t', async () => {
  await logIn(1)
  const { unanswered, ...post } = lost('/public/member/d.png')
  const publish = () => sendThread<ThreadFields>(unanswered.body)
  await publish()
  await tellIfTwice(post, unanswered.body, [])
  expect(dialogs.toast).toBeUndefined()
  // Leaves the first post out of the count. The two sent together then make 2 new ones, which is
  // more than 1 and brings the message.
  const before = await idsBefore(post, unanswered.body)
  await Promise.all([publish(), publish()])
  await tellIfTwice(post, unanswered.body, before ?? [])
  expect(dialogs.toast).toMatchObject({ text: expect.stringContaining('两次') })
})

test('a long post of one picture in its text is known again', async () => {
  await logIn(1)
  const post = unanswered({ ...emptyWriting(1), content: '<p><img src="/public/member/a.png"></p>' })
  await sendThread<ThreadFields>(post.unanswered.body)
  expect(await findArrived(post)).toBe(true)
})
