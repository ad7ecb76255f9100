/*
 * Checks that sorting by dragging and the drawing of a Vue list agree, even when an item is
 * deleted while another one is held. Pointer events are sent by hand to whatever lies at a row's
 * middle.
 */
import { expect, test } from 'vitest'
import { h, nextTick, ref } from 'vue'
import { mount } from '../../../test/mount'
import { sortByDragging } from './sortByDragging'

test('an item that goes during a drag takes no other one with it', async () => {
  const items = ref(['1', '2', '3', '4'])
  mount(() =>
    h(
      'ul',
      items.value.map(item => h('li', { key: item, style: 'height: 40px' }, item)),
    ),
  )
  const list = document.querySelector('ul') ?? document.body
  sortByDragging(list, 'li', items)
  const texts = () => [...list.children].map(({ textContent }) => textContent)
  const point = (type: string, row: number) => {
    const at = { clientX: 20, clientY: list.getBoundingClientRect().top + 40 * row + 20 }
    const target = document.elementFromPoint(at.clientX, at.clientY) ?? document
    // A mouse starts dragging without the delay that touches have.
    target.dispatchEvent(
      new PointerEvent(type, { ...at, bubbles: true, cancelable: true, pointerType: 'mouse' }),
    )
  }

  point('pointerdown', 2)
  point('pointermove', 1)
  const drawn = () => {
    // The move is repeated with each poll until the library has put the item first.
    point('pointermove', 0)
    return texts()[0]
  }
  await expect.poll(drawn).toBe('3')
  items.value = ['1', '3', '4']
  await nextTick()
  point('pointerup', 0)
  // Of the elements still there, 1, 3 and 4, the drop order is 3, 1, 4.
  await expect.poll(() => items.value).toEqual(['3', '1', '4'])
  expect(texts()).toEqual(['3', '1', '4'])
})
