import { expect, test } from 'vitest'
import { lostReply, okReply, type Reply } from '@/api/reply'
import { question } from '@/kit/dialogs'
import { sendChanges } from './sendChanges'

test('whoever has taken over a change from elsewhere goes on with it, and isn’t asked about it again', async () => {
  let stored = { place: { town: '杭州', street: '湖东路18号' } }
  const known = { first: structuredClone(stored) }
  const own = { place: { town: '杭州', street: '湖东路19号' } }
  const save = () =>
    sendChanges({
      known,
      own,
      words: { place: '地址' },
      now: async () => okReply(structuredClone(stored)),
      send: async form => okReply((stored = structuredClone(form))),
    })

  stored.place = { town: '苏州', street: '平江路1号' }
  const saving = save()
  await expect.poll(() => question.value?.title).toBe('“地址”已在别处修改过')
  question.value?.answer('用最新内容')
  expect(await saving).toBeUndefined()
  own.place.street = '平江路2号'
  await save()
  expect(stored.place).toEqual({ town: '苏州', street: '平江路2号' })
})

test('what was made public and got no answer is private again, though the form began so', async () => {
  let stored = { access: 'private' }
  let isAway = false
  const known = { first: { ...stored } }
  const save = (access: string) =>
    sendChanges({
      known,
      own: { access },
      words: { access: '属性' },
      now: async (): Promise<Reply<typeof stored>> => (isAway ? lostReply : okReply({ ...stored })),
      async send(form) {
        stored = { ...form }
        return isAway ? lostReply : okReply(undefined)
      },
    })
  const saving = save('public')
  isAway = true
  expect(await saving).toMatchObject({ yes: false })
  isAway = false
  await save('private')
  expect(stored).toEqual({ access: 'private' })
})
