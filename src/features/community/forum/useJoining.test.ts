/*
 * Mounts the joining button's logic in a small component and taps it against a test site. Each
 * case then compares what two copies of one forum say, and often how many joining calls the site
 * got and which toast, question or page came up. `show` starts a case by filling both copies and
 * leaving the mounted function in `toggle`. Where leaving asks a question, the promise of `toggle`
 * is held until the question is answered, as it can't settle before.
 */
import { beforeEach, expect, test } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { addToForum } from '@/api/forums'
import type { ForumRecord } from '@/api/records'
import { dialogs, question } from '@/kit/dialogs'
import { back, push, topPage } from '@/kit/navigation'
import { forgetRecords, sharedRecord } from '@/store/records'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { nextTap, tapAt } from '../../../../test/taps'
import { useJoining } from './useJoining'

/** The same forum on two open pages. */
const here = ref<ForumRecord>({ id: 0, name: '', logo: '' })
const elsewhere = ref<ForumRecord>({ id: 0, name: '', logo: '' })
const both = () => [here, elsewhere].map(({ value }) => Number(value.is_member))
let toggle: ReturnType<typeof useJoining>

function show(
  id: number,
  is_member: 0 | 1,
  more?: Partial<ForumRecord>,
  apply?: (forum: ForumRecord) => void,
) {
  // Some cases show forum 9 or 11 several times with another membership, so nothing shared of it
  // may carry over.
  forgetRecords()
  for (const forum of [here, elsewhere])
    forum.value = sharedRecord('forum', { id, name: '', logo: '', is_member, ...more })
  mount(
    defineComponent(() => {
      // Without `apply` there is no form: a forum that wants an application then opens its home,
      // and leaving asks for the member's access first.
      toggle = useJoining({ form: apply && ref({ apply }) })
      return () => h('p')
    }),
  )
}

const path = 'vyapi/com/addToForum'
const calls = async () => (await tellSite<unknown[]>('calls', { path })).length

beforeEach(async () => {
  await logIn(9)
  dialogs.toast = undefined
})

test('a double tap joins once, on every page, however the second half meets the answer', async () => {
  show(1, 0)
  const asked = await calls()
  const start = performance.now()
  const first = tapAt(start, () => toggle(here.value))
  await expect.poll(both).toEqual([1, 1])
  // The record says joined by now, so a second tap that counted would take the way out and ask its
  // question.
  await tapAt(start + 100, () => toggle(here.value))
  await first
  await tapAt(start + 200, () => toggle(here.value))
  expect(both()).toEqual([1, 1])
  expect(await calls()).toBe(asked + 1)
  // `show` gave an empty name; this one comes from the forum that is asked for again after
  // joining.
  expect(here.value.name).toBe('户外徒步')
  nextTap()

  const leaving = toggle(elsewhere.value)
  await expect.poll(() => question.value?.content).toBe('确定要退出该版块吗？')
  question.value?.answer(true)
  await leaving
  expect(both()).toEqual([0, 0])
  expect(dialogs.toast?.text).toBe('已取消加入')
})

test('an old copy takes nobody out of a forum, and lets nobody in', async () => {
  show(2, 0)
  // The site now has the member in while both copies still say 0. Another call would take them out
  // again, so the toggle may only read the forum.
  await addToForum.opened({ id: 2 })
  const asked = await calls()
  await toggle(here.value)
  expect(both()).toEqual([1, 1])

  nextTap()
  await addToForum.opened({ id: 2 })
  const leaving = toggle(here.value)
  await expect.poll(() => question.value).toBeTruthy()
  question.value?.answer(true)
  await leaving
  expect(both()).toEqual([0, 0])
  // The one call more is the direct one above. Neither toggle sent any, as the site already stood
  // where each wanted it.
  expect(await calls()).toBe(asked + 1)
})

test.each([
  ['refused', { refuse: '今天加入的版块太多了' }, '今天加入的版块太多了'],
  ['without an answer', { status: 500 }, '网络繁忙'],
])('joining is taken back when it is %s', async (_, fault, told) => {
  show(3, 0)
  await tellSite('fault', { path, ...fault, times: 1 })
  await toggle(here.value)
  expect(both()).toEqual([0, 0])
  expect(dialogs.toast?.text).toBe(told)
  nextTap()
})

test('a joining whose answer got lost shows once the forum tells of it', async () => {
  show(4, 0)
  // The site carries the joining out and still answers 500, so only reading the forum again can
  // show it.
  await tellSite('fault', { path, status: 500, done: true, times: 1 })
  await toggle(here.value)
  expect(both()).toEqual([1, 1])
  nextTap()
})

test('a forum that reviews newcomers wants an application, here or on its home; a paid one opens its introduction', async () => {
  let applications = 0
  show(9, 0, {}, () => (applications += 1))
  await toggle(here.value)
  expect([...both(), applications]).toEqual([0, 0, 1])

  nextTap()
  const joining = toggle(here.value)
  await push('/packageA/about-us/about-us')
  await joining
  // The application would open over another page, so it stays at 1.
  expect(applications).toBe(1)
  await back()

  // Some sites tell only when they are asked that it has to be applied for.
  nextTap()
  await tellSite('fault', { path, body: { code: 200, msg: 'ok', data: { info: '操作成功' } }, times: 1 })
  await toggle(here.value)
  expect([...both(), applications]).toEqual([0, 0, 2])

  nextTap()
  // Two ways lead to the home: a newcomer gets there by trying to join, a member because leaving
  // finds that the forum reviews newcomers.
  for (const member of [0, 1] as const) {
    show(9, member)
    await toggle(here.value)
    expect(topPage.value).toMatchObject({ route: 'packageA/forum-detail/normal', query: { fid: '9' } })
    await back()
    nextTap()
  }

  show(11, 0, { pay_forum_open: 1 })
  await toggle(here.value)
  expect(topPage.value).toMatchObject({ route: 'packageA/forum-detail/index', query: { fid: '11' } })
  nextTap()
})

test('of two forums that want an application, only the last one that was tapped gets it', async () => {
  const applications: unknown[] = []
  show(5, 0, {}, ({ id }) => applications.push(id))
  await tellSite('fault', { path, body: { code: 200, msg: 'ok', data: { audit: 0 } }, times: 2 })
  const first = toggle(here.value)
  nextTap()
  // The second tap makes 6 the latest forum while 5 still waits for its answer, so 5 gets no form.
  await Promise.all([first, toggle({ id: 6, name: '', logo: '', is_member: 0 })])
  expect(applications).toEqual([6])
  nextTap()
})

test('nobody leaves a paid forum, whatever the list says of it: its home opens', async () => {
  const forum = { id: 11, name: '', logo: '', is_member: 1, pay_forum_open: 1 }
  await tellSite('fault', { path: 'vyapi/com/forumIndex', body: { code: 200, msg: 'ok', data: { forum } } })
  const asked = await calls()
  // The first record says that the forum is paid, and its home opens at once. The second leaves
  // that out, so the question comes, and only the site's answer stops the leaving.
  for (const more of [{ pay_forum_open: 1 as const }, {}]) {
    show(11, 1, more, () => {})
    const leaving = toggle(here.value)
    if (!more.pay_forum_open) {
      await expect.poll(() => question.value).toBeTruthy()
      question.value?.answer(true)
    }
    await leaving
    expect(topPage.value).toMatchObject({ route: 'packageA/forum-detail/normal', query: { fid: '11' } })
    expect(both()).toEqual([1, 1])
    await back()
    nextTap()
  }
  expect(await calls()).toBe(asked)
  // A fault without `times` stays, so it is lifted here.
  await tellSite('fault', { path: 'vyapi/com/forumIndex' })
})
