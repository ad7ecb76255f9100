import { expect, test } from 'vitest'
import { sendThread } from '@/api/posts'
import { logIn } from '../../../../test/site'
import { findArrived } from './findArrived'
import { bodyOf, emptyWriting } from './writing'

/** A short post without a text, whose answer got lost. */
function lost(...pictures: string[]) {
  const writing = {
    ...emptyWriting(2),
    pictures: pictures.map(path => ({ filePath: path, src: { path } })),
  }
  return Object.assign(writing, { unanswered: { body: bodyOf(writing), time: Date.now() } })
}

test('a post of pictures alone is not taken for another one', async () => {
  await logIn(1)
  const taken = lost('/public/member/a.png', '/public/member/b.png')
  await sendThread(taken.unanswered.body)
  expect(await findArrived(lost('/public/member/c.png'))).toBe(false)
  expect(await findArrived(taken)).toBe(true)
  expect(taken).toMatchObject({ id: expect.anything() })
})
