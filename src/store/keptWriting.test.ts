/*
 * Takes writings through logins, logouts, closed pages and other windows, and checks what the next
 * opening gives back. Each call of `useWritingUntilSent` plays a page; other windows are played by
 * records put straight into storage and by a held lock. All tests share the module's open writings
 * and one `localStorage`, so a reset runs before each. Within a test the order of logins matters,
 * as a writing is looked up under whoever is logged in at that moment.
 */
import { loginToken, loginUser } from '@/api/session'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { effectScope } from 'vue'
import { clearStorage, phoneItem } from '@/kit/storage'
import { lookForWindows, windowId } from '@/kit/windowId'
import { heldUntilRestart, takeOverWriting, useWritingUntilSent } from './keptWriting'
import { useStore } from './root'

beforeEach(async () => {
  await lookForWindows()
  setActivePinia(createPinia())
  // Emptying the storage alone wouldn't do: open writings also live in the module's memory, which
  // outlasts a test. A full logout ends those of both members used here.
  for (const uid of [1, 2]) {
    logIn(uid)
    useStore().logout()
  }
  clearStorage()
})

const logIn = (uid: number) => {
  loginUser.set({ uid, nickname: '' })
  loginToken.set(`token${uid}`)
}
/** Opens a writing as a new page does. */
const open = (name = 'lesson 1') => {
  const kept = useWritingUntilSent<{ text: string }>()
  kept.open(name, { text: '' })
  return kept
}
/**
 * Changes the text in place on a page of its own. The phone gets it up to a second later, or as
 * soon as anything is opened.
 */
const write = (text: string) => {
  const { writing } = open()
  if (writing.value) writing.value.text = text
}

test('what was being written survives an expired login, for its writer alone', () => {
  logIn(1)
  write('写了一半')
  useStore().logout({ isExpired: true })
  logIn(2)
  expect(open().writing.value?.text).toBe('')
  write('别人的')
  logIn(1)
  const { writing, drop } = open()
  expect([writing.value?.text, open('lesson 2').writing.value?.text]).toEqual(['写了一半', ''])
  drop('lesson 1')
  expect([writing.value, open().writing.value?.text]).toEqual([undefined, ''])
  // With nothing open, setting a value first opens the last name again with its record, then
  // replaces what stands there.
  writing.value = { text: '下一篇' }
  expect(open().writing.value?.text).toBe('下一篇')

  write('不想留下')
  useStore().logout()
  logIn(1)
  expect(open().writing.value?.text).toBe('')
  logIn(2)
  expect(open().writing.value?.text).toBe('别人的')
})

test('what was typed and taken away again does not come back', () => {
  write('写了')
  // Whatever opens stores all that is there.
  open('lesson 2')
  // The phone still holds the earlier text here. It must not be found, as stored keys that are
  // open in this window are skipped.
  write('')
  expect(open().writing.value?.text).toBe('')
})

test('pages that open the same show the same, also what is typed in one later', () => {
  logIn(1)
  const { writing } = open()
  write('云海')
  expect(writing.value?.text).toBe('云海')
})

test('what was written is on the phone within a second, also what changes once its page is closed', async () => {
  logIn(1)
  const { writing, close } = open('lesson 3')
  const written = writing.value ?? { text: '' }
  // The first text is written while the page is open, the second after `close()`: the watcher
  // belongs to no page, so it still stores it.
  for (const text of ['电量不足', '已经发出']) {
    written.text = text
    await expect.poll(() => JSON.stringify(localStorage), { timeout: 3000 }).toContain(text)
    close()
  }
})

test('what may not lie on the phone outlives an expired login, too, but not a logout', () => {
  const papers = () => heldUntilRestart('new phone', () => ({ value: '', code: '', waitEnd: 0 }))
  logIn(1)
  papers().value = '3301'
  useStore().logout({ isExpired: true })
  logIn(2)
  expect(papers().value).toBe('')
  // Ends only what member 2 holds; the number of member 1 stays in memory under their own key.
  useStore().logout()
  logIn(1)
  expect(papers().value).toBe('3301')
  expect(JSON.stringify(localStorage)).not.toContain('3301')
  useStore().logout()
  logIn(1)
  expect(papers().value).toBe('')
})

test('what a guest has written is theirs once they log in, and no longer any guest’s', () => {
  const { writing } = open()
  if (writing.value) writing.value.text = '生于一九九八'
  logIn(1)
  // Moves the stored record and the key of the open writing, but keeps the object, so the page
  // goes on typing into the same one.
  takeOverWriting()
  // The page is still open.
  if (writing.value) writing.value.text += '年'
  expect(open().writing.value?.text).toBe('生于一九九八年')
  useStore().logout()
  expect(open().writing.value?.text).toBe('')
  logIn(1)
  expect(open().writing.value?.text).toBe('')
})

/** A writing that another window has left, or an earlier version of the app. */
const left = (window: string, kept: object) =>
  phoneItem(`writing.1.lesson 1${window}`).set({ time: Date.now(), ...kept })

// A key without "@" names no window, so anybody may go on with it. `takenBy` bars the record of
// another window, but not this window's own. Without a `writing` there is nothing to find.
test.each([
  ['', { writing: { text: '云海' } }, '云海'],
  ['@w1', { writing: { text: '云海' } }, '云海'],
  ['@w1', { writing: { text: '云海' }, takenBy: 'w2' }, ''],
  [`@${windowId}`, { writing: { text: '云海' }, takenBy: 'w2' }, '云海'],
  ['@w1', {}, ''],
])('what an earlier version has kept as %s %o is found once', (window, kept, found) => {
  logIn(1)
  left(window, kept)
  const { writing, drop } = open()
  expect(writing.value?.text).toBe(found)
  drop('lesson 1')
  expect(open().writing.value?.text).toBe('')
})

test('a second window begins anew while the first is there, and goes on with its text when that is gone', async () => {
  logIn(1)
  let close = () => {}
  const isClosed = new Promise<void>(resolve => (close = resolve))
  // Holds the lock of window w1 until `isClosed` resolves; the wait ends once the lock is granted.
  await new Promise<void>(
    resolve => void navigator.locks.request('window w1', () => (resolve(), isClosed)).catch(() => {}),
  )
  await lookForWindows()
  left('@a', { window: 'w1', writing: { text: '云海在脚下' } })
  expect(open().writing.value?.text).toBe('')
  close()
  const openLater = () => lookForWindows().then(() => open().writing.value?.text)
  await expect.poll(openLater).toBe('云海在脚下')
})

test('what was sent is gone from other pages, too; what was changed after its page had closed is not', () => {
  logIn(1)
  const page = effectScope()
  const closed = page.run(() => open())
  if (closed?.writing.value) closed.writing.value.text = '云海'
  page.stop()
  const { writing } = open()
  expect(writing.value?.text).toBe('云海')
  if (writing.value) writing.value.text = '云海在脚下'
  // A later page has opened the writing and changed it since, so the answer for the stopped page
  // may not end it.
  expect([closed?.drop('lesson 1'), writing.value?.text]).toEqual([false, '云海在脚下'])
  const again = open()
  // Opening again took the longer text as the new starting point. Nothing differs from it now, so
  // the late drop ends the writing for both pages.
  expect([closed?.drop('lesson 1'), again.writing.value]).toEqual([true, undefined])
})

test('a record that comes late fills what the member has not touched', () => {
  logIn(1)
  const { writing, open } = useWritingUntilSent<{ name: string; access: string }>()
  open('circle 21', { name: '', access: '' })
  if (writing.value) writing.value.name = '夜跑'
  open('circle 21', { name: '晨跑', access: '2' })
  expect(writing.value).toEqual({ name: '夜跑', access: '2' })
  useStore().logout({ isExpired: true })
  // The page still remembers the writing of member 1, but its key doesn't fit the guest, so a new
  // one begins.
  open('circle 21', { name: '', access: '' })
  expect(writing.value).toEqual({ name: '', access: '' })
})
