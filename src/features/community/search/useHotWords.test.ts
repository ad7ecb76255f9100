/*
 * Checks that kept words are there right after mounting, with no wait for an answer, and that the
 * first of them leads.
 */
import { expect, test } from 'vitest'
import { mount } from '../../../../test/mount'
import { leaveCopy } from '../../../../test/site'
import { useHotWords } from './useHotWords'

test('a site without boards shows the words of the last time at once', () => {
  leaveCopy('hotWords', { words: ['周末', '猫'] })
  let hot: ReturnType<typeof useHotWords> | undefined
  mount({ setup: () => ((hot = useHotWords()), () => undefined) })
  expect(hot?.board.value).toBeUndefined()
  expect(hot?.first.value).toBe('周末')
})
