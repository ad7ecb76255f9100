import { expect, test } from 'vitest'
import { phoneItem } from '@/kit/storage'
import { mount } from '../../../test/mount'
import { useSearchHistory } from './useSearchHistory'

test('a word comes first once, and the oldest goes when there are too many', () => {
  phoneItem('OldKeys').set(['面包', '猫', '天'])
  let history: ReturnType<typeof useSearchHistory> | undefined
  mount({
    setup() {
      history = useSearchHistory(3)
      return () => undefined
    },
  })
  history?.remember('猫')
  expect(history?.words.value).toEqual(['猫', '面包', '天'])
  history?.remember('桂花')
  expect(phoneItem('OldKeys').get()).toEqual(['桂花', '猫', '面包'])
  history?.forget()
  expect(phoneItem('OldKeys').get()).toBeUndefined()
})
