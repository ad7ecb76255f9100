/*
 * Tests useTargetDraft and saveDraft against a test site, with what the phone keeps in
 * localStorage. Drafts are opened, changed in place and opened again, and each reopened draft must
 * hold the right mix of the member's own changes and what the back end has. Each test gets a new
 * Pinia, since the drafts depend on app state that would otherwise run on from one test to the
 * next.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { toRaw } from 'vue'
import { logIn, tellSite } from '../../../../../test/site'
import { getPushTargets } from '@/api/moderation'
import { type Id, isOk } from '@/api/reply'
import { dropWriting } from '@/store/keptWriting'
import { saveDraft, sendingDraft, type TargetDraft, useTargetDraft } from './useTargetDraft'

beforeEach(() => setActivePinia(createPinia()))

async function draft(id: Id = ''): Promise<TargetDraft> {
  const reply = await useTargetDraft(id).load()
  // A draft that doesn't load ends the test with the back end's own message, so the tests can use
  // the result without checking it.
  if (!isOk(reply)) throw new Error(reply.msg)
  return reply.data
}

/** Opens a draft after the app has lost all that was in its memory. */
async function draftAfterRestart(id: Id = '') {
  // Opening it stores it.
  await draft(id)
  // Copied before the drop and put back after it: whatever the drop removes from storage returns,
  // and just the memory stays lost, as after a restart.
  const kept = { ...localStorage }
  dropWriting(`robot ${id}`)
  Object.assign(localStorage, kept)
  return draft(id)
}

test('a new push target outlives the app, but for the secrets of its robots', async () => {
  const written = await draft()
  written.name = '值班群'
  written.ding.sign = 'SEC123'
  written.channels.push({ id: 8, name: '户外' })
  expect(await draftAfterRestart()).toMatchObject({
    name: '值班群',
    ding: { sign: '' },
    channels: [{ id: 8, name: '户外' }],
  })
  // The whole storage is searched, so the sign may not turn up under another key either.
  expect(JSON.stringify(localStorage)).not.toContain('SEC123')
  // Calling what sendingDraft gives ends the draft, as a successful sending does: the next one
  // opens empty.
  sendingDraft('')()
  expect((await draft()).name).toBe('')
})

test('what changes late in a draft is not the next member’s', async () => {
  await logIn(1)
  const written = await draft()
  written.name = '值班群'
  await logIn(2)
  // This object still belongs to member 1, as a late answer or an open form might; member 2 must
  // get an empty draft all the same.
  written.name = '值班大群'
  expect((await draft()).name).toBe('')
})

test('a new push target whose answer got lost is there once; changes of a known one outlive those of others', async () => {
  await logIn(1)
  const path = 'vyapi/user_message_manage/editUserMessage'
  await tellSite('fault', { path, status: 500, done: true, times: 1 })
  const written = await draft()
  Object.assign(written, { name: '夜班群', wechat: { address: 'https://robot.cn/1', sign: '' } })
  // The site answers with status 500, yet the save must give a yes: with an empty id, saveDraft
  // goes through doOnce, which can compare the ids of the targets.
  expect(await saveDraft('', written)).toMatchObject({ yes: true })
  const targets = await getPushTargets({ page: 1, limit: 50 })
  const names = isOk(targets) && targets.data.data?.map(({ name }) => name)
  expect(names).toEqual(expect.arrayContaining(['夜班群']))

  // Somebody else changes its address, while a new name waits here to be saved.
  const id = (isOk(targets) && targets.data.data?.find(({ name }) => name === '夜班群')?.id) || 0
  const renamed = await draft(id)
  // structuredClone throws on Vue's proxies, hence toRaw. The copy is made before the renaming, so
  // it holds the old name and the first address.
  const before = structuredClone(toRaw(renamed))
  renamed.name = '早班群'
  const wechat = { address: 'https://robot.cn/2', sign: '' }
  // Compared with `before`, just the address differs here, so the name waiting in the draft isn't
  // sent.
  await saveDraft(id, { ...before, wechat }, { first: before })
  expect(await draftAfterRestart(id)).toMatchObject({ name: '早班群', wechat })

  // A form that has stood open since before that takes nothing back.
  await saveDraft(id, { ...before, name: '早班群' }, { first: before })
  // Without the kept writing, the draft below shows what the back end really has. The late form
  // still had the first address, but that equals its `first`, so it counts as no change and the
  // second address stays.
  dropWriting(`robot ${id}`)
  expect(await draft(id)).toMatchObject({ name: '早班群', wechat })
})
