/*
 * Checks that a mounted list component follows its `list` prop when another paged list is put
 * there.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { h, shallowRef } from 'vue'
import { mount } from '../../../test/mount'
import ItemList from './ItemList.vue'
import { usePagedList } from './usePagedList'

test('whoever gives it another list sees that one, loaded', async () => {
  const listOf = (name: string) =>
    usePagedList({ load: async () => ({ items: [name], end: true }) }, item => item)
  const shown = shallowRef(listOf('茶'))
  mount(() =>
    h(ItemList<string>, { list: shown.value }, { default: ({ items }: { items: string[] }) => items }),
  )
  await expect.element(page.getByText('茶')).toBeVisible()
  // The component stays mounted and only its prop changes, so the new list has to be loaded
  // without a fresh mount.
  shown.value = listOf('花')
  await expect.element(page.getByText('花')).toBeVisible()
  expect(page.getByText('茶').query()).toBeNull()
})
