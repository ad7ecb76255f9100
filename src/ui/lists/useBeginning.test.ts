/*
 * Checks that a scrolled box goes back to 0 in both cases that `useBeginning` handles. A new key
 * first swaps one `Numbers` for another, so the leaving list marks the box and the mounted one
 * finds the mark. Then the same list is refreshed, which raises `begun`.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, nextTick, ref } from 'vue'
import { mount } from '../../../test/mount'
import ItemList from './ItemList.vue'
import { usePagedList } from './usePagedList'

/**
 * Each setup of `Numbers` overwrites this, so after the key has changed it refreshes the second
 * list.
 */
let refresh: () => Promise<unknown>
const Numbers = defineComponent({
  setup() {
    const items = Array.from({ length: 50 }, (_, id) => ({ id }))
    const list = usePagedList({ load: async () => ({ items, end: true }) })
    refresh = list.refresh
    const row = { style: 'height: 60px' }
    return () => h(ItemList, { list }, () => items.map(({ id }) => h('p', row, id)))
  },
})

test('a list that takes the place of another one, or shows something else, begins at its top', async () => {
  const chosen = ref(1)
  const header = () => h('header', { style: 'position: sticky; top: 0; height: 40px' })
  mount({ setup: () => () => [header(), h(Numbers, { key: chosen.value })] })
  const box = document.querySelector<HTMLElement>('#app')
  if (!box) throw new Error('nothing drawn')
  box.style.cssText = 'height: 400px; overflow: auto'
  await expect.poll(() => box.scrollHeight).toBeGreaterThan(2000)
  box.scrollTop = 1500
  chosen.value = 2
  await nextTick()
  expect(box.scrollTop).toBe(0)
  // The new list has to be drawn first: a box can't be scrolled further than its content reaches.
  await expect.poll(() => box.scrollHeight).toBeGreaterThan(2000)
  box.scrollTop = 1500
  await refresh()
  await nextTick()
  expect(box.scrollTop).toBe(0)
})
