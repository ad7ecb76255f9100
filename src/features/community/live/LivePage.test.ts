/*
 * Mounts the live page anew for each test and works it through its buttons. Results are read from
 * the `video` element and from the state of the dialogs, while `tellSite` changes what the site
 * answers.
 */
import { beforeEach, expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { dialogs } from '@/kit/dialogs'
import { mount } from '../../../../test/mount'
import { tellSite } from '../../../../test/site'
import LivePage from './LivePage.vue'

beforeEach(() => mount(LivePage))

const film = () => document.querySelector('video')?.src
const toast = () => dialogs.toast?.text

// The second click has to ask the site again: a replay has just played, yet the empty list must
// win over it.
test('a room that is over plays its last replay; without one the layer goes again', async () => {
  const watch = page.getByRole('button', { name: '观看回放' })
  await watch.click()
  await expect.poll(film).toContain('wide.mp4')
  await page.getByRole('button', { name: '关闭' }).click()
  await expect.poll(film).toBeUndefined()

  await tellSite('fault', {
    path: 'vyapi/weixin/get_live_info',
    body: { code: 200, msg: 'ok', data: { live_replay: [] } },
    times: 1,
  })
  await watch.click()
  await expect.poll(toast).toBe('暂无回放')
  await expect.poll(film).toBeUndefined()
})

// Four rooms are left to see. The last one refuses with a toast and opens no dialog, the first one
// gets its poster.
test('hidden rooms are left out; a poster comes only for a room that may be shared', async () => {
  const menus = page.getByRole('button', { name: '更多', exact: true })
  await expect.poll(() => menus.elements().length).toBe(4)
  await menus.last().click()
  await page.getByRole('button', { name: '分享' }).click()
  await expect.poll(toast).toBe('当前房间不允许被分享')
  await expect.poll(() => page.getByRole('dialog').elements()).toEqual([])

  await menus.first().click()
  await page.getByRole('button', { name: '分享' }).click()
  await expect.element(page.getByRole('img', { name: '海报' })).toBeVisible()
})
