import { loginToken, loginUser } from '@/api/tokens'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test } from 'vitest'
import { clearStorage, phoneItem, storageKeys } from '@/kit/storage'
import { heldUntilRestart, takeOverWriting, useWritingUntilSent } from './keptWriting'
import { useStore } from './root'

beforeEach(() => {
  clearStorage()
  setActivePinia(createPinia())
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

  write('不想留下')
  useStore().logout()
  logIn(1)
  expect(open().writing.value?.text).toBe('')
  logIn(2)
  expect(open().writing.value?.text).toBe('别人的')
})

test('what was written is on the phone within a second', async () => {
  logIn(1)
  write('电量不足')
  await expect.poll(() => JSON.stringify(localStorage)).toContain('电量不足')
})

test('what may not lie on the phone outlives an expired login, too, but not a logout', () => {
  const papers = () => heldUntilRestart('new phone', () => ({ value: '', code: '', waitEnd: 0 }))
  logIn(1)
  papers().value = '3301'
  useStore().logout({ isExpired: true })
  logIn(2)
  expect(papers().value).toBe('')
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
  takeOverWriting()
  // The page is still open.
  if (writing.value) writing.value.text += '年'
  expect(open().writing.value?.text).toBe('生于一九九八年')
  useStore().logout()
  expect(open().writing.value?.text).toBe('')
  logIn(1)
  expect(open().writing.value?.text).toBe('')
})

test('a writing of an earlier version has what has come since; what was taken out of it stays away', () => {
  const weixin = { account: '', name: '', pictures: [] }
  const empty = { way: '', amount: '', weixin, alipay: { account: '', name: '' } }
  phoneItem('writing.false.cash-out').set({
    time: Date.now(),
    writing: { amount: '5', weixin: { name: '兰' } },
  })
  const { writing, open } = useWritingUntilSent<typeof empty>()
  open('cash-out', empty, { ...empty, way: 'yue' })
  expect(writing.value).toEqual({ ...empty, amount: '5', weixin: { ...weixin, name: '兰' } })
})

/** The copy that another window has, or an earlier run of the app. */
const other = phoneItem<{ time: number; writing?: { text: string } }>('writing.1.lesson 1@other')

test.each([
  ['the same text', '云海在脚下', '云海在脚下', '云海在脚下', undefined],
  ['an earlier state of it', '云海', '云海在脚下', '云海', undefined],
  ['the text in which a word was mended', '云海在角下', '云海在脚下', '云海在角下', undefined],
  ['the text that another one was written over', '猫不见了', '云海在脚下', '猫不见了', '猫不见了'],
  ['gone on by itself', '云海在脚下', '云海在脚下', '云海在脚下，日出', '云海在脚下，日出'],
  ['changed a word by itself', '云海在脚下', '云海在脚下', '云海在角下', '云海在角下'],
])('what is sent here, and another window that has %s', (_, found, sent, since, left) => {
  logIn(1)
  const has = (text: string) => other.set({ time: Date.now(), writing: { text } })
  has(found)
  write(sent)
  const { drop } = open()
  if (since !== found) has(since)
  drop('lesson 1')
  expect(other.get()?.writing?.text).toBe(left)
  expect(open().writing.value?.text).toBe('')
})

test('an edit that another window has only opened ends once this one has sent its own', () => {
  logIn(1)
  const { writing, open, drop } = useWritingUntilSent<{ text: string }>()
  open('lesson 1', { text: '' }, { text: '昨天出版' })
  other.set({ time: Date.now(), writing: { text: '昨天出版' } })
  if (writing.value) writing.value.text = '今天出版'
  drop('lesson 1')
  expect(other.get()?.writing).toBeUndefined()
})

test.each([{ isGivenUp: false }, { isGivenUp: true }])(
  'what an earlier run has left comes back once only: %o',
  how => {
    logIn(1)
    other.set({ time: Date.now(), writing: { text: '云海在脚下' } })
    const { writing, drop } = open()
    expect(writing.value?.text).toBe('云海在脚下')
    write('看，云海')
    drop('lesson 1', how)
    // As the next run does.
    for (const key of storageKeys()) if (key !== other.name) phoneItem(key).remove()
    logIn(1)
    expect(open().writing.value?.text).toBe('')
  },
)
