import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { topPage } from '@/kit/navigation'
import { getItem, setItem } from '@/kit/storage'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { mount } from '../../../../test/mount'
import { logIn } from '../../../../test/site'
import PublishChooser from './PublishChooser.vue'

test('a forum and a topic that were chosen for a post never written are not given to the next one', async () => {
  await logIn(1)
  mount(PublishChooser)
  useInit().config.community.weibo_name = '动态'
  const store = useStore()
  store.nextForum = { 2: { fid: 1, fname: '户外徒步' } }
  setItem('selectedTopic', { id: 2, name: '今天吃什么' })
  await page.getByRole('button', { name: '发动态' }).click()
  await expect.poll(() => topPage.value?.route).toBe('packageE/publish/weibo')
  expect(store.nextForum).toEqual({})
  expect(getItem('selectedTopic')).toBeFalsy()
})
