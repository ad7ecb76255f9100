/*
 * Checks the classes that fade the edges of a tab row. The row is kept 230px wide, while its
 * letters, its tabs and its scroll position change in turn.
 */
import { expect, onTestFinished, test } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h, ref } from 'vue'
import { mount } from '../../../test/mount'
import TabRow from './TabRow.vue'

test('an edge fades only while tabs lie beyond it, also once letters grow or tabs come', async () => {
  const tabs = ref(['全部', '待付款', '已完成'].map((name, id) => ({ id, name })))
  mount(defineComponent(() => () => h(TabRow, { tabs: tabs.value, shown: 0, style: 'width: 230px' })))
  const row = page.getByRole('tablist').element()
  const fades = () => ['left', 'right'].filter(edge => row.classList.contains(edge)).join()
  await expect.poll(fades).toBe('')

  const letters = (size: string) => (document.documentElement.style.fontSize = size)
  // The letter size is set on the whole document, so it has to be reset even when the test fails
  // halfway.
  onTestFinished(() => void letters(''))
  letters('24px')
  await expect.poll(fades).toBe('right')
  letters('')
  await expect.poll(fades).toBe('')

  tabs.value = [...tabs.value, { id: 3, name: '已关闭' }, { id: 4, name: '待评价' }]
  await expect.poll(fades).toBe('right')
  row.scrollLeft = 30
  await expect.poll(fades).toBe('left,right')
  // Further than the row can go: the browser stops at the end, where nothing lies beyond the right
  // edge.
  row.scrollLeft = 1000
  await expect.poll(fades).toBe('left')
})
