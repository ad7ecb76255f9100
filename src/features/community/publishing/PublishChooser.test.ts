/*
 * Leaves a forum and a topic in the store, as if picked for an earlier post, and checks that
 * opening the short post editor from the chooser clears both.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { topPage } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { handed, handOver } from '@/store/opened'
import { mount } from '../../../../test/mount'
import { logIn } from '../../../../test/site'
import PublishChooser from './PublishChooser.vue'

test('a forum and a topic that were chosen for a post never written are not given to the next one', async () => {
  await logIn(1)
  mount(PublishChooser)
  useInit().config.community.weibo_name = '动态'
  handOver('chosen forum', { fid: 1, fname: '户外徒步' }, 2)
  handOver('selectedTopic', { id: 2, name: '今天吃什么' })
  await page.getByRole('button', { name: '发动态' }).click()
  // The route is awaited because navigation may finish after the click: the hand-overs are judged
  // once the editor is the top page.
  await expect.poll(() => topPage.value?.route).toBe('packageE/publish/weibo')
  expect(handed('chosen forum')).toBeUndefined()
  expect(handed('selectedTopic')).toBeUndefined()
})
