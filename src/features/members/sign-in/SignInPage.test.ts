/*
 * Drives the mounted sign-in page in a real browser while the test site is steered through
 * tellSite: it counts calls, moves the day on and answers with faults. Each test starts from
 * cleared storage and a new day, logs in, then taps and waits for what the page shows. A fault
 * must be set before the request it is meant for.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import type { TaskRecord } from '@/api/signIn'
import { question } from '@/kit/dialogs'
import { pageMounted, topPage } from '@/kit/navigation'
import { clearStorage } from '@/kit/storage'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import SignInPage from './SignInPage.vue'

/**
 * Counts may include calls from earlier tests, so the first test compares with a number taken
 * beforehand.
 */
const callsOf = async (path: string) => (await tellSite<unknown[]>('calls', { path })).length
const button = (name: string) => page.getByRole('button', { name, exact: true })
const taskNamed = (name: string) => page.getByRole('listitem').filter({ hasText: name })

/**
 * The login comes before mounting, so the page's first requests are already a member's.
 */
async function open(uid = 1) {
  await logIn(uid)
  mount(SignInPage)
  if (topPage.value) pageMounted(topPage.value)
}
beforeEach(async () => {
  clearStorage()
  await tellSite('day', {})
})

test('one tap ticks the day, lengthens the streak and pays; then the rewards are told', async () => {
  await open()
  await expect.element(page.getByRole('heading', { name: '已连续签到' })).toHaveTextContent(/\d/)
  const before = await callsOf('vyapi/user/qiandao')
  // The second tap of the pair must not send a second sign-in, hence the count of before + 1
  // below.
  await button('点击签到').dblClick()
  await expect.element(button('已签到')).toBeVisible()
  await expect.element(page.getByRole('dialog')).toHaveTextContent(/积分\+\d+经验\+10去分享/)
  expect(await callsOf('vyapi/user/qiandao')).toBe(before + 1)
  await page.getByText('经验+10').click()
  await expect.element(page.getByRole('dialog')).not.toBeInTheDocument()
})

test('a sign-in whose answer got lost still counts', async () => {
  await open()
  // The site carries out the sign-in and still answers 500. The page can't show the tick from that
  // reply; it comes from the renewal that signIn starts after a failure too.
  await tellSite('fault', { path: 'vyapi/user/qiandao', status: 500, done: true, times: 1 })
  await button('点击签到').click()
  await expect.element(button('已签到')).toBeVisible()
})

test('a seen advert whose report got lost is reported without another video', async () => {
  await open()
  const advert = taskNamed('观看视频广告')
  await advert.getByRole('button').click()
  // Set before the video is answered, since the report goes out right after it. Without "done",
  // this report doesn't count, so the task stays at 0/2.
  await tellSite('fault', { path: 'vyapi/user/addWatchAdvLog', status: 500, times: 1 })
  await expect.poll(() => question.value?.choices).toContain('完成')
  question.value?.answer('完成')
  await expect.poll(() => callsOf('vyapi/user/addWatchAdvLog')).toBe(1)
  await expect.element(advert).toHaveTextContent('(0/2)')
  // No question is answered this time: the slot kept in storage makes watchAdvert skip the video
  // and send the report alone.
  await advert.getByRole('button').click()
  await expect.element(advert).toHaveTextContent('(1/2)')
})

/**
 * The counter stands in the field that jifenflag names, here "a". Without that field the count
 * reads 0 and the task is unfinished.
 */
const task = (fields: Partial<TaskRecord>) => ({
  name: '任务',
  require: 3,
  jifenflag: 'a',
  url: '/pages/index/index',
  ...fields,
})
// Answers are spread over a successful body, so a row gives just what differs from it.
test.each([
  ['what cannot be loaded', { code: 500, msg: 'error', data: '' }, '重试'],
  ['no task', { code: 200, msg: 'ok', data: [] }, '暂无数据'],
  ['a task of another app', { data: [task({ jifenflag: 'REWARD_VIDEO_1' })] }, '暂无数据'],
  ['a counter that is a text', { data: [task({ a: '3' })] }, '任务(3/3)已完成'],
  ['more than was asked for', { data: [task({ a: 5, require: '3' })] }, '任务(5/3)已完成'],
  ['a missing counter', { data: [task({})] }, '任务(0/3)去完成'],
  ['what is done nowhere', { data: [task({ url: undefined })] }, /任务\(0\/3\)$/],
])('the list of tasks shows %s', async (_, answer, text) => {
  const body = { code: 200, msg: 'ok', ...answer }
  await tellSite('fault', { path: 'vyapi/user/renwu/leixing/1', body })
  await open()
  await expect.element(page.getByRole('tabpanel', { name: '每日任务' })).toHaveTextContent(text)
  // Lifts the canned answer, which was set without a limit and would otherwise last into the next
  // row.
  await tellSite('fault', { path: 'vyapi/user/renwu/leixing/1' })
})
