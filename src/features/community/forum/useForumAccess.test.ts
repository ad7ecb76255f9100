/*
 * Runs the forum page's composables in a bare component against a test site and watches the refs
 * they return. `tellSite` makes that site fail, delay, release or count calls, so a test sets its
 * faults before it opens the forum or asks again. Answers arrive later, hence the polling; what
 * must stand there at once is checked straight after `open`.
 */
import { beforeEach, expect, test } from 'vitest'
import { defineComponent, h } from 'vue'
import { request } from '@/api/http'
import { dialogs, question } from '@/kit/dialogs'
import { push, topPage } from '@/kit/navigation'
import { noteMark, sharedRecord } from '@/store/records'
import { mount } from '../../../../test/mount'
import { leaveCopy, logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import { useForum } from './useForum'
import { useForumAccess } from './useForumAccess'
import { useForumTabs } from './useForumTabs'

// Kept copies and an old toast would otherwise reach into the next test: a copy gives a forum its
// name before any answer.
beforeEach(() => {
  localStorage.clear()
  dialogs.toast = undefined
})

/**
 * The composables need a component's setup around them for their watchers and page hooks.
 * `useForum` comes first, because the tabs take its `index` and the access takes its whole record.
 */
function open(fid: number) {
  const openHome = () => {
    const record = useForum(fid)
    return { ...record, ...useForumTabs(fid, record.index), ...useForumAccess(fid, record) }
  }
  let home: ReturnType<typeof openHome> | undefined
  mount(
    defineComponent(() => {
      home = openHome()
      return () => h('p')
    }),
  )
  // Setup has to run within `mount`, as callers read the refs right after this returns.
  if (!home) throw new Error('Not drawn')
  return home
}

const introduction = (fid: number) => ({ route: 'packageA/forum-detail/index', query: { fid: String(fid) } })

test('the pinned post stands above the others, once, and pictures stand alone where they are wanted', async () => {
  const home = open(3)
  await expect.poll(() => home.state.value).toBe('ready')
  // Tabs are taken by position: the first holds all posts, the third the pictures.
  const [all, , pictures] = home.tabs.value
  await all?.list.loadMore()
  // One load brings one page, so it goes on until the list no longer says "more".
  while (all?.list.status.value === 'more') await all.list.loadMore()
  const ids = all?.list.items.value.map(({ id }) => id)
  const pinned = await home.pinned()
  expect(ids?.[0]).toBe(pinned[0]?.id)
  expect(ids).toHaveLength(40)
  // A pinned post repeated among the ordinary ones would make the set smaller than the list.
  expect(new Set(ids).size).toBe(40)
  await pictures?.list.loadMore()
  // Type 6 passes without an image; every other post needs at least one.
  expect(pictures?.list.items.value.every(({ type, image }) => type === 6 || image?.length)).toBe(true)
})

test('what another page tells of the forum stands there at once', async () => {
  const listed = {
    id: 2,
    name: '厨房日常',
    logo: '',
    title: '今天吃什么',
    post_count: 16,
    is_member: 1,
  } as const
  // Shared before the forum opens: `useForum` then shares a record with an empty name, which
  // mustn't wipe this one.
  sharedRecord('forum', listed)
  expect(open(2).forum.value).toMatchObject(listed)
})

test('an answer from before the member has joined takes nobody out again', async () => {
  const path = 'vyapi/com/forumIndex'
  const forum = { id: 4, name: '猫狗双全', is_member: 0 }
  // The delay outlasts the test, so the answer, which still says 0, comes only when it is released
  // below.
  await tellSite('fault', { path, delay: 100_000, body: { code: 200, msg: 'ok', data: { forum } }, times: 1 })
  const calls = async () => (await tellSite<unknown[]>('calls', { path })).length
  const earlier = await calls()
  const home = open(4)
  // The question must be on its way before the member joins, or the answer wouldn't be out of
  // date. Counting from `earlier` leaves out the calls of other tests.
  await expect.poll(calls).toBe(earlier + 1)
  noteMark('forum', home.forum.value, 'member', true)
  await tellSite('answer', { path })
  await expect.poll(() => home.state.value).toBe('ready')
  expect(home.forum.value).toMatchObject({ ...forum, is_member: 1 })
})

test('without a network it says so, and another try brings everything', async () => {
  leaveCopy('forumIndex-1', { forum: { id: 1, name: '旧名' } })
  // Each fault holds for one call, so the first try fails and `load` gets through.
  for (const path of ['vyapi/visit_audit/get_fid_power', 'vyapi/com/forumIndex'])
    await tellSite('fault', { path, status: 502, times: 1 })
  const home = open(1)
  expect(home.forum.value.name).toBe('旧名')
  await expect.poll(() => home.state.value).toBe('failed')
  // A lost answer carries no refusal, so `forumProblem` falls back to its words about the network.
  expect(home.message.value).toBe('网络异常，请检查网络后重试')
  await home.load()
  expect(home.state.value).toBe('ready')
  expect(home.forum.value.name).toBe('户外徒步')
})

test('the posts stay when the forum is refused at a later try', async () => {
  const home = open(1)
  // Gives 0 while there are no tabs, so this waits for both the tabs and the state.
  await expect.poll(() => home.tabs.value.length && home.state.value).toBe('ready')
  await tellSite('fault', { path: 'vyapi/com/forumIndex', refuse: '操作过于频繁', times: 1 })
  // The renewal reports its failure, but `stays` in `useForum` keeps the earlier answer, and with
  // it the state.
  expect(await home.index.renew()).toBe(false)
  expect(home.state.value).toBe('ready')
  expect(home.tabs.value).not.toHaveLength(0)
})

test('whoever may not look in is asked to join; others pass', async () => {
  await logIn(31)
  const home = open(15)
  await expect.poll(() => question.value?.content).toBe('抱歉，您暂无权限访问版块，请加入后访问。')
  question.value?.answer(false)
  expect(home.state.value).toBe('refused')
})

test('a forum that costs money gives way to its introduction, as soon as the member looks at it', async () => {
  await logIn(31)
  open(12)
  await push('/packageA/about-us/about-us')
  // A fixed wait, since polling can't show that nothing happens: the answers come in while another
  // page lies on top, and the forum must not redirect from below.
  await new Promise(resolve => setTimeout(resolve, 500))
  expect(topPage.value?.route).toBe('packageA/about-us/about-us')
  history.back()
  await expect.poll(() => topPage.value).toMatchObject(introduction(12))
})

test('a disabled forum leads back', async () => {
  open(99)
  await told('版块已被禁用或删除')
})

test('whoever was let in since the last visit finds it so, without waiting for the copy to grow old', async () => {
  await logIn(31)
  const before = open(2)
  await expect.poll(() => before.forum.value.is_member).toBe(0)
  // The first visit has to be over before the member is let in, or its own answer could already
  // tell of it.
  await expect.poll(() => before.state.value).toBe('ready')
  // Somebody else's doing: the phone hears nothing of it.
  await request({ url: 'vyapi/com/addToForum', method: 'POST', data: { id: 2 } })
  const home = open(2)
  await expect.poll(() => home.forum.value.is_member).toBe(1)
})
