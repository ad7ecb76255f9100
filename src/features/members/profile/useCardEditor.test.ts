/*
 * Follows a company that was chosen on another page: it waits in `store.unitAdd` until the
 * editor's page shows again and `useCardEditor` sends it.
 */
import { expect, test } from 'vitest'
import { getUserOtherInfo } from '@/api/members'
import { tell, topPage } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { mount } from '../../../../test/mount'
import { logIn, tellSite } from '../../../../test/site'
import { useCardEditor } from './useCardEditor'

test('a chosen company is sent with the school that is there, and waits while nobody answers', async () => {
  await logIn(1)
  // The editor registers a page hook, so it needs a component's setup, though nothing is drawn.
  mount({ setup: () => (useCardEditor(1), () => undefined) })
  const store = useStore()
  const comeBack = () => topPage.value && tell(topPage.value, 'show')
  const stored = async () => (await getUserOtherInfo({ uid: 1 })).data

  store.unitAdd = { list: { name: '澜汀书店' } }
  await tellSite('fault', { path: 'vyapi/user/updateOtherUserInfo', status: 500, times: 1 })
  comeBack()
  await expect
    .poll(() => tellSite<unknown[]>('calls', { path: 'vyapi/user/updateOtherUserInfo' }))
    .toHaveLength(1)
  // A status of 500 doesn't tell whether the change was made, so the choice must stay.
  expect(store.unitAdd).toBeDefined()

  // The fault held for one call; this one succeeds.
  comeBack()
  await expect
    .poll(stored)
    .toMatchObject({ company: { name: '澜汀书店' }, school: { name: '浙江林业大学', schoolUser: false } })
  await expect.poll(() => store.unitAdd).toBeUndefined()
})
