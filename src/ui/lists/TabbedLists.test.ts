/*
 * Checks tabbed lists in a real browser, by measuring where things stand on the screen. Each tab
 * has its own scrolling pane, while the header and the tabs are shared and move into the pane that
 * is shown. The helpers scroll a pane or choose a tab and wait for the page to settle, since
 * positions read earlier would be those of the old state. Later tests cover the address, the tab
 * row and pulling down to refresh.
 */
import { expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { defineComponent, h, nextTick } from 'vue'
import { onPullDown } from '@/kit/page'
import { mount } from '../../../test/mount'
import TabbedLists from './TabbedLists.vue'

const tabs = ['全部', '热门', '精华'].map((name, id) => ({ id, name }))

const many = Array.from({ length: 12 }, (_, id) => ({ id, name: `第${id}个分类` }))

function openLists(shown = tabs, height = '300px', width = '100%') {
  const header = () => h('h1', { style: { height } }, '头部')
  const list = ({ tab }: { tab: (typeof tabs)[0] }) =>
    h('p', { style: 'height: 5000px' }, `${tab.name}的帖子`)
  mount(
    defineComponent(() => () => h(TabbedLists, { tabs: shown, style: { width } }, { header, default: list })),
  )
}

const top = (text: string) => page.getByText(text, { exact: true }).element().getBoundingClientRect().top
/**
 * Panes that aren't shown are found too, so that a pane can be asked for while its tab is still
 * being chosen.
 */
const pane = (name: string) => page.getByRole('tabpanel', { name, includeHidden: true }).element()

async function scroll(name: string, to: number) {
  pane(name).scrollTop = to
  // Waits until the page has heard of the scrolling.
  await new Promise(done => requestAnimationFrame(() => requestAnimationFrame(done)))
}

async function choose(name: string) {
  await page.getByRole('tab', { name }).click()
  // The tabs lie in the list again.
  await expect.poll(() => pane(name).contains(page.getByRole('tab', { name }).element())).toBe(true)
}

test('a header is shared: new lists begin under the tabs, and those read on are found at their place', async () => {
  openLists()
  // The header's 300px and 44px of tabs.
  await expect.poll(() => top('全部的帖子')).toBe(344)
  await scroll('全部', 100)
  await choose('热门')
  // The header was scrolled 100px out of sight, and the new list takes that over: 344 - 100 = 244.
  expect([top('头部'), top('热门的帖子')]).toEqual([-100, 244])
  await scroll('热门', 1000)
  await choose('精华')
  expect([top('精华'), top('精华的帖子')]).toEqual([0, 44])
  await scroll('精华', 0)
  await choose('热门')
  // This list keeps its own 1000px, although the header was in full view just before: 344 - 1000 =
  // -656. Its tabs stick to the top.
  expect([top('热门'), top('热门的帖子')]).toEqual([0, -656])
})

test('the header stays with the lists where neither their width nor its height is whole px', async () => {
  openLists(many, '300.7px', '371.43px')
  await choose('第9个分类')
  await scroll('第9个分类', 1000)
  await choose('第10个分类')
  await choose('第9个分类')
  await scroll('第9个分类', 0)
  // This pane was last shown with the header out of sight. Now it has to follow the other one to
  // the very top, without a fraction of a px left over.
  await choose('第10个分类')
  expect(top('头部')).toBe(0)
})

test('the address keeps the chosen tab', async () => {
  openLists()
  await choose('精华')
  await expect.poll(() => location.hash).toContain('tab=2')
  openLists()
  // The first set of lists is still on the page, so the second match belongs to the newly opened
  // one, which took its tab from the address.
  await expect.element(page.getByText('精华的帖子').nth(1)).toBeVisible()
})

test('the row moves each chosen tab into sight, however far away the last one was', async () => {
  mount(defineComponent(() => () => h(TabbedLists, { tabs: many }, { default: () => h('p') })))
  const row = page.getByRole('tablist').last().element()
  // Clicks the button directly and doesn't wait for the pane, unlike the outer `choose`.
  const choose = (id: number) => row.querySelectorAll('button')[id]?.click()
  choose(11)
  await expect.poll(() => row.scrollWidth - row.clientWidth - row.scrollLeft).toBeLessThan(2)
  choose(1)
  await expect.poll(() => row.scrollLeft).toBe(0)
})

test('only a pull that begins at the top refreshes, not one that comes there from further down', async () => {
  const refresh = vi.fn(async () => true)
  const list = defineComponent(() => {
    onPullDown(refresh)
    return () => h('p', { style: 'height: 5000px' }, '往下拉')
  })
  mount(defineComponent(() => () => h(TabbedLists, { tabs }, { default: () => h(list) })))
  const touched = page.getByText('往下拉').element()
  const box = touched.closest('[role=tabpanel]') ?? touched
  const touch = async (type: string, clientY: number) => {
    const finger = new Touch({ identifier: 1, target: touched, clientX: 100, clientY })
    touched.dispatchEvent(new TouchEvent(type, { touches: [finger], bubbles: true, cancelable: true }))
    await nextTick()
  }
  const pull = async (from: number) => {
    box.scrollTop = from
    await touch('touchstart', 100)
    // The list reaches its top after the finger went down but before it moves. Only the position
    // at the start tells the two kinds of pull apart.
    box.scrollTop = 0
    for (const y of [110, 200, 400]) await touch('touchmove', y)
    await touch('touchend', 400)
  }
  await pull(50)
  await pull(0)
  await expect.poll(() => refresh.mock.calls.length).toBe(1)
  await pull(50)
  expect(refresh).toHaveBeenCalledTimes(1)
})
