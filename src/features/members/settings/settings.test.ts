/*
 * Mounts the settings page and the list of blocked members by themselves, against a back end that
 * the tests steer: `fault` makes a path refuse, fail or wait, `answer` releases what waits, and
 * `calls` gives what has arrived. Holding an answer back lets a test look at the moment between a
 * tap and its outcome. Login and settings live in the phone's storage, which tests share, so some
 * of them clear it.
 */
import { loginToken } from '@/api/session'
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { blacklist, doBlack } from '@/api/members'
import { question } from '@/kit/dialogs'
import { tell, topPage } from '@/kit/navigation'
import { clearStorage, phoneItem } from '@/kit/storage'
import { keptRecord } from '@/store/keptRecord'
import { useWritingUntilSent } from '@/store/keptWriting'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import BlockedMembers from './BlockedMembers.vue'
import SettingsPage from './SettingsPage.vue'

/**
 * The question opens some time after the tap, so it is awaited before it gets its yes.
 */
async function confirm() {
  await expect.poll(() => question.value).toBeDefined()
  question.value?.answer(true)
}

test('a refused switch goes back and says why; of quick taps the last one holds', async () => {
  await logIn(1)
  mount(SettingsPage)
  if (topPage.value) tell(topPage.value, 'show')
  const reminder = page.getByRole('switch', { name: '签到提醒' })
  const path = 'vyapi/user/setSignRemind'
  // The refusal is held back, so that the switch can be seen on before it goes back.
  await tellSite('fault', { path, refuse: '提醒暂停服务', delay: 60_000, times: 1 })
  await reminder.click()
  await expect.element(reminder).toBeChecked()
  await tellSite('answer', { path })
  await told('提醒暂停服务')
  await expect.element(reminder).not.toBeChecked()

  await tellSite('fault', { path, delay: 60_000 })
  // From off, three taps lead to on, off and on again.
  for (let taps = 0; taps < 3; taps++) await reminder.click()
  // What is read on coming back meanwhile doesn't know of the change.
  if (topPage.value) tell(topPage.value, 'show')
  await tellSite('answer', { path })
  await told('签到提醒已开启')
  await expect.element(reminder).toBeChecked()
  await expect.element(page.getByText('每天按站点设定的 21:30 提醒')).toBeInTheDocument()
  // One call is the refused one, the other stands for all three quick taps: it asked for on, which
  // is also where the last tap ended, so nothing was left to send.
  expect(await tellSite<object[]>('calls', { path })).toHaveLength(2)
})

test('clearing the cache leaves the login and what was being written', async () => {
  await logIn(1)
  // These must survive: an unsent text, the invitation, the way of logging in and the font size.
  // The two keys added below must not.
  const kept = { 'writing.1.weibo': '桂花', invite_code: 'abcdefg', thirdLoginType: 'wx', fontLevel: 'large' }
  for (const [key, value] of Object.entries({ ...kept, OldKeys: ['徒步'], userRecommendOpen: false }))
    localStorage.setItem(key, JSON.stringify(value))
  mount(SettingsPage)
  await page.getByRole('button', { name: '清除缓存' }).click()
  await confirm()
  await told('清除成功')
  for (const [key, value] of Object.entries(kept))
    expect(localStorage.getItem(key)).toBe(JSON.stringify(value))
  expect(loginToken.get()).toBeDefined()
  expect([phoneItem('OldKeys').get(), phoneItem('userRecommendOpen').get()]).toEqual([undefined, undefined])
  // The entries written by hand would otherwise still be there for the next test.
  clearStorage()
})

test('a guest who taps a switch sees it as it was', async () => {
  clearStorage()
  mount(SettingsPage)
  const suggestions = page.getByRole('switch', { name: '频道内容建议' })
  await suggestions.click()
  // The switch was on before the tap and still is; nothing may be stored for it either.
  await expect.element(suggestions).toBeChecked()
  expect(phoneItem('userRecommendOpen').get()).toBeUndefined()
})

test('a lost answer never blocks anew whom the member has let off', async () => {
  await logIn(1)
  mount(BlockedMembers)
  const buttons = page.getByRole('button', { name: '解除拉黑' })
  await expect.poll(() => buttons.elements().length).toBe(3)
  const path = 'vyapi/common/doBlack'
  // The answer is first held back and then lost, so the page can't tell whether the member was let
  // off.
  await tellSite('fault', { path, status: 502, delay: 60_000, times: 1 })
  await buttons.first().click()
  await confirm()
  await expect.poll(() => tellSite('calls', { path })).toHaveLength(1)
  // Set only once the call has arrived, so that it hits the list that is read after the lost
  // answer. With both gone, the page has to offer a retry.
  await tellSite('fault', { path: 'vyapi/common/Blacklist', status: 502, times: 1 })
  await tellSite('answer', { path })
  // Nothing can be tapped until it is known who is blocked.
  await page.getByRole('button', { name: '重试' }).click()
  // All three are back, so the failed call changed nothing. As `doBlack` switches to and fro, only
  // this fresh list makes a second call right.
  await expect.poll(() => buttons.elements().length).toBe(3)
  await buttons.first().click()
  await confirm()
  await told('已移出黑名单')
  expect(buttons.elements()).toHaveLength(2)
})

test('of two who are let off at once, a list from before brings back only the one who was refused', async () => {
  await logIn(5)
  // The same call that lets members off blocks them here, since they aren't blocked yet.
  for (const uid of [7, 8]) await doBlack.opened({ uid })
  const before = await blacklist()
  mount(BlockedMembers)
  const buttons = page.getByRole('button', { name: '解除拉黑' })
  await expect.poll(() => buttons.elements().length).toBe(2)
  const path = 'vyapi/common/Blacklist'
  // Set after the page has its first list: the next one waits, and then brings both members as
  // they were before.
  await tellSite('fault', { path, body: before, delay: 60_000 })
  await tellSite('fault', { path: 'vyapi/common/doBlack', refuse: '操作太频繁', times: 1 })
  // Both vanish at once, even the refused one, which stays hidden until the list has been read
  // again.
  for (const left of [1, 0]) {
    await buttons.first().click()
    await confirm()
    await expect.poll(() => buttons.elements().length).toBe(left)
  }
  await tellSite('answer', { path })
  // The old list names both, but the one who was let off is still filtered out by uid. Only the
  // refused one returns.
  await expect.poll(() => buttons.elements().length).toBe(1)
})

test('whoever logs out hears that it takes unsent texts along, if there are any', async () => {
  await logIn(1)
  // The phone's own notes about a member are none.
  keptRecord('applied-3').put(true)
  const { writing, open } = useWritingUntilSent<{ text: string }>()
  // An opened but empty text doesn't count as unsent.
  open('reply', { text: '' })
  mount(SettingsPage)
  // Answers no, so that the member stays logged in and can be asked a second time.
  async function asked() {
    await page.getByRole('button', { name: '退出登录' }).click()
    await expect.poll(() => question.value).toBeDefined()
    const { content, answer } = question.value ?? {}
    answer?.(false)
    return content
  }
  expect(await asked()).toBe('确定要退出登录吗？')
  writing.value = { text: '写了一半' }
  expect(await asked()).toContain('未发出的内容')
})
