import { expect, test } from 'vitest'
import { nextTick } from 'vue'
import { isOk } from '@/api/reply'
import { dropHeld } from '@/store/keptWriting'
import { dropDraft, loadDraft, type TargetDraft } from './useTargetDraft'

async function draft(): Promise<TargetDraft> {
  const reply = await loadDraft('')
  if (!isOk(reply)) throw new Error(reply.msg)
  return reply.data
}

test('a new push target outlives the app, but for the secrets of its robots', async () => {
  const written = await draft()
  written.name = '值班群'
  written.ding_sign = 'SEC123'
  written.channels.push({ id: 8, name: '户外' })
  await nextTick()
  // All that the app had in its memory.
  dropHeld('secret push-target-')
  expect(await draft()).toMatchObject({
    name: '值班群',
    ding_sign: '',
    channels: [{ id: 8, name: '户外' }],
  })
  dropDraft('')
  expect((await draft()).name).toBe('')
})
