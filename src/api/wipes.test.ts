/*
 * Runs both wipes in turn on the same storage, so the second expectation covers only what the
 * first wipe has left behind.
 */
import { expect, test } from 'vitest'
import { phoneItem, storageKeys } from '@/kit/storage'
import { baseUrl } from './settings'
import { clearStorageKeep, forgetLists } from './wipes'

test('each wipe takes its own records and no others', () => {
  localStorage.clear()
  for (const key of ['userInfo', 'homeSeen', 'invite_code', 'fontLevel', 'channelData3'])
    phoneItem(key).set('x')
  // The pattern matches anywhere in a key, so the address in front doesn't matter.
  phoneItem(`${baseUrl}vyapi/common/pageIndex`).set('x', 60)

  forgetLists()
  expect(storageKeys().sort()).toEqual(['fontLevel', 'homeSeen', 'invite_code', 'userInfo'])
  clearStorageKeep()
  expect(storageKeys().sort()).toEqual(['fontLevel', 'invite_code'])
})
