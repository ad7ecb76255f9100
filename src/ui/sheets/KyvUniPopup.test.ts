import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { h, nextTick } from 'vue'
import { on } from '@/store/events'
import { topPage } from '@/kit/navigation'
import { mount } from '../../../test/mount'
import KyvUniPopup from './KyvUniPopup.vue'

const pause = (time: number) => new Promise(resolve => setTimeout(resolve, time))
const content = page.getByText('内容')

function openable(props: object = {}) {
  const said: string[] = []
  on('sheetOpened', () => said.push('sheetOpened'))
  const onChange = ({ show, type }: { show: boolean; type: string }) => said.push(`${type} ${show}`)
  const popup = mount(KyvUniPopup, { type: 'bottom', ...props, onChange }, () => '内容')
  return { popup, said }
}

test('tells host and app that it opens and closes; "back" closes it and stays on the page', async () => {
  const { popup, said } = openable()
  popup.open()
  popup.open()
  await expect.poll(() => said).toEqual(['bottom true', 'sheetOpened'])
  history.back()
  await expect.poll(() => said).toEqual(['bottom true', 'sheetOpened', 'bottom false'])
  await expect.element(content).not.toBeInTheDocument()
  expect(topPage.value?.route).toBe('test/page')
})

test('closed before it was shown, it never shows', async () => {
  const { popup, said } = openable()
  popup.open()
  popup.close()
  await pause(400)
  expect(said).toEqual(['bottom false'])
})

test('a tap beside the content closes, but not the second half of the tap that opened', async () => {
  const { popup, said } = openable({ type: 'center' })
  const tapBeside = () =>
    document.elementFromPoint(10, 10)?.dispatchEvent(new MouseEvent('click', { bubbles: true }))
  popup.open()
  await nextTick()
  tapBeside()
  await expect.poll(() => said).toEqual(['center true', 'sheetOpened'])
  await expect.poll(tapBeside).toSatisfy(() => said.includes('center false'))
  await expect.element(content).not.toBeInTheDocument()
})

test('a list inside scrolls wherever it is touched, also on a text that is cut', async () => {
  const cut = () => h('p', { style: 'height: 40px; overflow: hidden' }, '内容')
  const list = () =>
    h('div', { id: 'list', style: 'height: 200px; overflow: auto' }, Array.from({ length: 20 }, cut))
  mount(KyvUniPopup, { type: 'bottom' }, list).open()
  await userEvent.hover(content.first())
  await userEvent.wheel(content.first(), { delta: { y: 100 } })
  await expect.poll(() => document.querySelector('#list')?.scrollTop).toBe(100)
})
