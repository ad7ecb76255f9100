import { expect, test } from 'vitest'
import { lostReply, okReply, type Reply } from '@/api/reply'
import { question } from '@/kit/dialogs'
import { arrivedIn, type Own, sendOnce, type SentOnce } from './sendOnce'

const body = { title: '雾', content: '山顶起雾了' }
const time: [number, number] = [1_000_000, 1_002_000]

test.each<[string, Own, object, boolean]>([
  ['with its words', { id: 2, title: '雾', content: '<p>山顶起雾了</p>' }, {}, true],
  ['that was there before', { id: 1, ...body }, {}, false],
  ['that was made while it was on its way', { id: 2, content: '放晴了', made: '1001' }, { time }, true],
  ['that another phone has sent later', { id: 2, content: '放晴了', made: 1006 }, { time }, false],
  ['that was made after somebody had looked', { id: 2, content: '放晴了', made: 1001 }, {}, false],
])('a post %s: what was sent has arrived or not', (_, own, more, isIt) =>
  expect(arrivedIn([own], { body, before: [1], ...more })).toHaveLength(isIt ? 1 : 0),
)

test('a comment that has arrived isn’t sent again; whoever has corrected it is asked, and keeps the new words', async () => {
  const written: SentOnce = {}
  const stored: Own[] = []
  let isAway = false
  const send = (content: string) =>
    sendOnce(
      written,
      { content },
      {
        place: async (): Promise<Reply<Own[]>> => (isAway ? lostReply : okReply([...stored])),
        async send() {
          stored.push({ id: stored.length + 1, content })
          isAway = stored.length === 1
          return isAway ? lostReply : okReply(undefined)
        },
      },
    )
  expect(await send('三点')).toMatchObject({ yes: false })
  isAway = false
  for (const wanted of [false, true]) {
    const sending = send('四点')
    await expect.poll(() => question.value?.content).toContain('已经发布')
    question.value?.answer(wanted)
    await sending
    expect(stored).toHaveLength(wanted ? 2 : 1)
  }
  written.sent = { body: { content: '四点' }, before: [1] }
  expect(await send('四点')).toMatchObject({ yes: true })
  expect(stored).toHaveLength(2)
  written.sent = undefined
  for (const next of ['五点', '六点']) expect(await send(next)).toMatchObject({ yes: true })
})
