import { loginToken, loginUser, outsideKind } from '@/api/session'
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { push, redirect, relaunch, reopen, startNavigation } from '@/kit/navigation'
import { clearStorage, phoneItem } from '@/kit/storage'
import { useInit } from './init'
import { useStore } from './root'
import { navToLoginUrl } from './wayfinding'

vi.mock('@/kit/navigation', { spy: true })

const home = '/pages/index/index'
const post = '/packageA/post-page/post-page'
const immersive = '/packageC/immersive-browse/immersive-browse?id=12&channelId=3'

const pages = Object.fromEntries(
  [home, post, '/user/login-reg/ophonelogin'].map(page => [page.slice(1), { title: '' }]),
)

startNavigation(pages, home)

const opened: string[] = []
beforeEach(() => {
  clearStorage()
  setActivePinia(createPinia())
  vi.spyOn(window, 'fetch').mockReturnValue(new Promise(() => {}))
  opened.length = 0
  vi.mocked(relaunch).mockImplementation(async address => void opened.push(address))
  vi.mocked(reopen).mockImplementation(async left => void opened.push(...left.map(page => page.address)))
})

const login = {
  user: { uid: 1, nickname: '林晚', avatar: '' },
  token: 'token',
  token_time: Date.now() / 1000 + 9999,
}

interface Case {
  from?: string
  reg_time?: number
  noJump?: boolean
}
test.each<[string, Case, string[], string]>([
  ['the page that asked for the login', { from: `${post}?id=5` }, [home, `${post}?id=5`], ''],
  ['the post that the viewer showed', { from: immersive }, [home, `${post}?id=12`], immersive],
  ['the guide, when new', { from: post, reg_time: 1 }, [home, '/packageA/channel/guide-channel'], post],
  ['the profile, when new', { reg_time: 2 }, [home, '/user/login-reg/perfect-userinfo?reg=1'], ''],
  ['where the member is', { from: post, noJump: true }, [], post],
])('a login leads to %s', async (_where, { from = '', ...options }, addresses, left) => {
  phoneItem('loginRedirectUrl').set(from)
  useInit().config.channel_first_page_open = 1
  await useStore().loginAction({ ...login, ...options })
  await expect.poll(() => opened).toEqual(addresses)
  expect(phoneItem('loginRedirectUrl').get() ?? '').toBe(left)
})

test.each([
  ['who was there when their login expired', 1, [home, `${post}?id=5`]],
  ['nobody else', 2, [home]],
])('a page leads back to itself for %s', async (_who, uid, addresses) => {
  vi.mocked(push).mockImplementationOnce(async () => {})
  await redirect(`${post}?id=5`)
  const store = useStore()
  await store.loginAction({ ...login, noJump: true })
  store.logout({ isExpired: true })
  await navToLoginUrl()
  await store.loginAction({ ...login, user: { ...login.user, uid } })
  await expect.poll(() => opened).toEqual(addresses)
})

test('the newest record of the member stays, whichever answer is late', async () => {
  const answers: ((follow: number) => void)[] = []
  vi.mocked(fetch).mockImplementation(
    () =>
      new Promise(resolve =>
        answers.push(follow => resolve(Response.json({ code: 200, msg: 'ok', data: { uid: 1, follow } }))),
      ),
  )
  const store = useStore()
  const calls = [store.updateUserInfo({ force: true }), store.updateUserInfo({ force: true })]
  await expect.poll(() => answers.length).toBe(2)
  answers[1]?.(11)
  await calls[1]
  answers[0]?.(12)
  await calls[0]
  expect(store.userInfo.follow).toBe(11)

  const late = store.updateUserInfo({ force: true })
  await expect.poll(() => answers.length).toBe(3)
  store.changeUserInfo({ follow: 13 })
  answers[2]?.(11)
  await late
  expect(store.userInfo.follow).toBe(13)
})

test('a logout leaves nothing of the member', async () => {
  phoneItem('fontLevel').set('large')
  const store = useStore()
  await store.loginAction({ ...login, noJump: true })
  store.userPower = { send_thread: 0 }
  store.messages = { reply_count: 3 }
  store.logout()
  expect(store).toMatchObject({
    hasLogin: false,
    userInfo: {},
    userPower: { send_thread: 1 },
    messageCount: 0,
  })
  expect([loginToken.get(), loginUser.get(), phoneItem('fontLevel').get()]).toEqual([
    undefined,
    undefined,
    'large',
  ])
})

test('whoever gives up an outside login still comes back to the page that asked for one', () => {
  phoneItem('loginRedirectUrl').set(post)
  outsideKind.set('wx')
  useStore().logout()
  expect([outsideKind.get(), phoneItem('loginRedirectUrl').get()]).toEqual([undefined, post])
})
