/*
 * Tests that useGroupSearch keeps a result together with the search that brought it, through a
 * change of kind, a blank search and two failures.
 */
import { expect, test } from 'vitest'
import { dialogs } from '@/kit/dialogs'
import { mount } from '../../../../test/mount'
import { tellSite } from '../../../../test/site'
import { told } from '../../../../test/toasts'
import { useGroupSearch } from './useGroupSearch'

test('what was found stays with its kind, until another search has brought something', async () => {
  let groups!: ReturnType<typeof useGroupSearch>
  // The composable needs a component's setup around it; the component itself renders nothing.
  mount({ setup: () => ((groups = useGroupSearch()), () => undefined) })
  const names = () => groups.list.items.value.map(({ name }) => name)
  groups.search('书店')
  await expect.poll(names).toEqual(['<em>澜汀</em>书店'])

  groups.kind.value = 'school'
  // Trimmed, this is empty: it gives a toast and sends nothing.
  groups.search(' ')
  expect(dialogs.toast?.text).toBe('请输入搜索内容')
  await tellSite('fault', { path: 'vyapi/user/searchUserGroup', refuse: '搜索太频繁', times: 1 })
  groups.search('农业')
  await told('搜索太频繁')
  await tellSite('fault', { path: 'vyapi/user/searchUserGroup', status: 502, times: 1 })
  groups.search('农业')
  await told('网络繁忙')
  expect(names()).toEqual(['<em>澜汀</em>书店'])
  expect(groups.found.value?.type).toBe('company')

  // Both faults are used up, so the same search now succeeds and `found` moves on to the school.
  groups.search('农业')
  await expect.poll(names).toEqual(['云南农业大学'])
  expect(groups.found.value?.type).toBe('school')
})
