/*
 * Gives one store several answers in a row and compares three settings after each. The filled
 * answers come before the emptied one, so a value left over from them would show in the last
 * check.
 */
import { createPinia, setActivePinia } from 'pinia'
import { expect, test, vi } from 'vitest'
import { dropCommonConfig } from '@/api/site'
import { clearStorage } from '@/kit/storage'
import { useInit } from './init'

test('a setting that the operator empties has its usual value again, at once', async () => {
  clearStorage()
  setActivePinia(createPinia())
  const init = useInit()
  const settings = async (data: object) => {
    dropCommonConfig()
    vi.stubGlobal('fetch', async () => Response.json({ code: 200, msg: 'ok', data }))
    // Without an answer taken over, all three settings read as undefined; the store's values from
    // the previous call can't pass for new ones.
    const { config } = (await init.updateInitConfig()) ? init : { config: undefined }
    return [config?.shop_phone, config?.community.forum_name, config?.login_set.email?.status]
  }
  const login_set = [{ sign: 'email', status: 1 }]
  const filled = { website_name: '兰亭', shop_phone: '400', community: { forum_name: '圈子' }, login_set }
  expect(await settings(filled)).toEqual(['400', '圈子', 1])
  // What PHP makes of a list from which something was taken out, and of an empty one.
  expect(await settings({ ...filled, login_set: { 3: login_set[0] } })).toEqual(['400', '圈子', 1])
  expect(await settings({ ...filled, login_set: false })).toEqual(['400', '圈子', undefined])
  const emptied = { website_name: '兰亭', shop_phone: '', community: { forum_name: null }, login_set: null }
  // The usual phone number is itself empty, while the forum word falls back to its default.
  expect(await settings(emptied)).toEqual(['', '版块', undefined])
  vi.unstubAllGlobals()
})
