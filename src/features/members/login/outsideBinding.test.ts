/*
 * Checks that an outside account can be bound to a number or address by typing the code sent
 * there. Each case creates the account, sets up the state that the outside login would have left,
 * and mounts the code page. It then expects a finished login and asks the back end what was bound.
 */
import { loginToken, outsideKind } from '@/api/session'
import { beforeEach, expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { defineComponent, h } from 'vue'
import { isMobile } from '@/api/bindings'
import { appWeixinLogin } from '@/api/account'
import { infoOf, isOk, wordsOf } from '@/api/reply'
import { clearStorage, phoneItem } from '@/kit/storage'
import { useStore } from '@/store/root'
import { mount } from '../../../../test/mount'
import OutsideCode from './OutsideCode.vue'
import { roadOf } from './outsideRoads'
import { typed } from './typed'

beforeEach(clearStorage)

// The rows reach all four roads: "qq" with a number has its own, while "qq" with an address shares
// one with "fly" and "dd".
test.each([
  ['wx', '13911110001'],
  ['wx', 'outside1@example.com'],
  ['ios', '13911110002'],
  ['qq', '13911110003'],
  ['qq', 'outside2@example.com'],
  ['fly', '13911110004'],
  ['dd', 'outside3@example.com'],
])('a new account from outside ("%s") logs in once %s is proved to be its own', async (kind, contact) => {
  const login = await appWeixinLogin({ access_token: `weixin-${kind}${contact}`, openid: '' })
  if (!isOk(login)) throw new Error(infoOf(login))
  outsideKind.set(kind)
  loginToken.set(login.data.token)
  typed.account = contact
  const code = wordsOf(await roadOf(kind, contact).sendCode(contact)).slice(-6)
  mount(
    defineComponent(() => {
      // Must happen before OutsideCode is set up: useOutsideBinding reads the waiting login once,
      // and without it leads back to the start.
      useStore().updateTemporaryLoginStatus(login.data)
      return () => h(OutsideCode)
    }),
  )

  await userEvent.keyboard(code)
  await expect.poll(() => phoneItem('hasLogin').get()).toBe(true)
  expect(outsideKind.get()).toBeUndefined()
  const bound = await isMobile()
  expect(isOk(bound) && bound.data).toMatchObject(
    contact.includes('@') ? { is_bind_email: 1 } : { is_bind_phone: 1 },
  )
})
