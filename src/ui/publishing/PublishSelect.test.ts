/*
 * Checks which tiles the chooser for new posts offers, and what a tap on one does. The first test
 * calls publishTiles directly with made-up settings; the second mounts the chooser, lets one
 * request fail and then follows the page stack.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import type { InitConfig } from '@/api/initConfig'
import { pageStack, topPage } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { mount } from '../../../test/mount'
import { logIn, tellSite } from '../../../test/site'
import { told } from '../../../test/toasts'
import { writingKinds } from './postKinds'
import { publishTiles } from './publishTiles'
import PublishSelect from './PublishSelect.vue'

/**
 * Holds a null, an entry without a name and one with status 0 beside complete ones. Both tests use
 * it.
 */
const send_thread_type = [
  { id: 1, sign: 'thread', name: '帖子', status: 1 },
  null,
  { id: 3, sign: 'picture', status: 1 },
  { id: 4, sign: 'video', name: '视频', status: 0 },
  { id: 6, sign: 'answer', name: '提问', status: 1 },
  { id: 8, sign: 'live', name: '直播', status: 1 },
] as InitConfig['send_thread_type']

test('a broken entry of the settings costs only itself', () => {
  const community = { id: 1, forum_name: '版块', user_name: '版主', threshold: 10, com_thread_name: '文章' }
  const site: Partial<InitConfig> = { send_thread_type, community, tencent_video_is_open: 1 }
  const rights = { send_thread: 1, send_weibo: 1, send_video: 1, sendQuestion: 1 } as const
  const names = (fid?: string) =>
    publishTiles(site as InitConfig, rights, { kinds: writingKinds, fid }).map(({ name }) => name)
  // The thread tile bears com_thread_name in place of its own name. The null and the nameless
  // picture entry give no tile, with or without a fid.
  expect(names()).toEqual(['文章', '直播'])
  // With a fid the video tile appears although its status is 0, and so does the question tile.
  expect(names('1')).toEqual(['文章', '视频', '提问', '直播'])
})

test('without an answer about classes the chooser stays; two quick taps open one page', async () => {
  await logIn(1)
  await tellSite('fault', { path: 'vyapi/com/forumSendClass', status: 500, times: 1 })
  const onClosePopup = vi.fn()
  mount(PublishSelect, { kinds: [1], fid: '1', fname: '徒步&露营', onClosePopup })
  // The tiles are set after mounting, so the chooser has to follow the settings as they change.
  useInit().config.send_thread_type = send_thread_type
  const post = page.getByRole('button', { name: '帖子' })

  await post.click()
  await told('网络繁忙')
  expect(onClosePopup).not.toHaveBeenCalled()

  const before = pageStack.value.length
  await post.dblClick()
  await expect.poll(() => topPage.value?.route).toBe('packageE/publish/classify')
  // A second page could open a little later than the first; without this pause the count might be
  // taken too early to notice it.
  await new Promise(resolve => setTimeout(resolve, 300))
  expect(pageStack.value.length).toBe(before + 1)
  // The name contains an &, which must reach the page as part of fname and not split the query.
  expect(topPage.value?.query).toMatchObject({ fid: '1', fname: '徒步&露营', type: '1' })
})
