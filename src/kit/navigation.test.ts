import { expect, test, vi } from 'vitest'
import { page as screen } from 'vitest/browser'
import { h } from 'vue'
import { mount } from '../../test/mount'
import { back, closeOnBack, pageStack, push, stayed, topPage } from './navigation'

test('a phone that stands still while it goes back takes one step', async () => {
  mount({ render: () => undefined })
  const pages = [
    'packageA/about-us/about-us',
    'packageB/notice/notice',
    'packageB/bastList/bastList',
  ] as const
  for (const page of pages) await push(`/${page}`)
  const place = () => history.state.pages.length
  const open = pageStack.value.length
  await expect.poll(place).toBe(open)

  const go = history.go.bind(history)
  vi.spyOn(history, 'go').mockImplementation(distance => void setTimeout(() => go(distance), 50))
  void back()
  await new Promise(resolve => setTimeout(resolve))
  const end = performance.now() + 2500
  while (performance.now() < end);
  await expect.poll(place).toBeLessThan(open)
  await new Promise(resolve => setTimeout(resolve, 500))
  expect([topPage.value?.route, place()]).toEqual([pages[1], open - 1])
})

test('what the phone itself has moved, under a finger at its edge, doesn’t move once more', async () => {
  const about = '/packageA/about-us/about-us'
  const isOpen = () => `/${topPage.value?.route}` === about
  mount({ render: () => h('p', { style: isOpen() ? '' : 'opacity: 0.5; transition: opacity 60s' }, '消息') })
  await push(about)
  await expect.poll(() => history.state.pages.at(-1).address).toBe(about)
  vi.spyOn(PopStateEvent.prototype, 'hasUAVisualTransition', 'get').mockReturnValue(true)
  history.back()
  await expect.element(screen.getByText('消息')).toHaveStyle({ opacity: '0.5' })
})

test('“back” closes one thing, however far the browser goes, and what has opened under another page costs no step', async () => {
  mount({ render: () => undefined })
  await push('/packageA/about-us/about-us')
  const below = topPage.value
  await push('/packageB/notice/notice')
  const top = topPage.value
  if (!below || !top) throw new Error('No page')
  closeOnBack(below, () => {})
  let isLeaving = false
  /** Stands for a question before the page is left. */
  const ask = (): unknown => isLeaving || closeOnBack(top, ask)
  ask()
  /** Where the member is: the top page, and how many steps "back" takes in it. */
  const place = () => [topPage.value?.route, history.state.position - Number(topPage.value?.position)]
  await expect.poll(place).toEqual([top.route, 1])

  async function goFarBack() {
    history.go(-3)
    await new Promise(resolve => addEventListener('popstate', resolve, { once: true }))
  }
  await goFarBack()
  await expect.poll(place).toEqual([top.route, 1])
  isLeaving = true
  await goFarBack()
  await expect.poll(place).toEqual([top.route, 0])
  await goFarBack()
  await expect.poll(place).toEqual([below.route, 1])
  history.back()
  await expect.poll(place).toEqual([below.route, 0])
})

test('whoever picks an entry further down gets to its page', async () => {
  mount({ render: () => undefined })
  vi.spyOn(navigator.userActivation, 'isActive', 'get').mockReturnValue(true)
  const home = topPage.value
  await push('/packageA/about-us/about-us')
  await push('/packageB/notice/notice')
  const open = pageStack.value.length
  await expect.poll(() => history.state.pages.length).toBe(open)
  history.go(-2)
  await expect.poll(() => topPage.value === home).toBe(true)
  await expect.poll(() => history.state.pages.length).toBe(open - 2)
})

const sheet = () => topPage.value && closeOnBack(topPage.value, () => {})
test.each([
  ['whoever waits', undefined, () => {}, true],
  ['whoever has closed a sheet that was opened since', undefined, () => sheet()?.(), true],
  ['whoever has opened another page', undefined, () => push('/packageB/notice/notice'), false],
  ['whoever has opened a sheet since', undefined, sheet, false],
  ['whoever has closed the sheet', sheet, (close?: () => void) => close?.(), false],
  [
    'whoever has closed the sheet and opened it anew',
    sheet,
    (close?: () => void) => [close?.(), sheet()],
    false,
  ],
])('%s: still here?', async (_, before, next, isStill) => {
  mount({ render: () => undefined })
  const close = before?.()
  const isHere = stayed()
  await next(close)
  expect(isHere()).toBe(isStill)
})
