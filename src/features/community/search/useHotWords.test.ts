import { expect, test } from 'vitest'
import { useCache } from '@/store/cache'
import { mount } from '../../../../test/mount'
import { useHotWords } from './useHotWords'

test('a site without boards shows the words of the last time at once', () => {
  let hot: ReturnType<typeof useHotWords> | undefined
  mount({
    setup() {
      useCache().set({ name: 'packageASearch', value: { rankIndexList: [], hotSearchTags: ['周末', '猫'] } })
      hot = useHotWords()
      return () => undefined
    },
  })
  expect(hot?.board.value).toBeUndefined()
  expect(hot?.first.value).toBe('周末')
})
