import { onBeforeUnmount } from 'vue'
import { loginOf } from '@/api/accountReply'
import { isMobile } from '@/api/bindings'
import { type Flag, infoOf, isOk, isOn, okReply, partOf, type Reply } from '@/api/reply'
import { pageStack } from '@/kit/navigation'
import { outsideKind } from '@/api/session'
import { isNewFromOutside } from '@/store/login'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { type GivenContact, roadOf } from './outsideRoads'
import { typed } from './typed'
import { beginAnew, useLoginAttempt } from './useLoginAttempt'

const invitePage = '/user/login-reg/wechat-input-code'
const pages = ['user/login-reg/wechat-bind', 'user/login-reg/wechat-input-verify', invitePage.slice(1)]

/** Gives an outside account the number, address or invite code that it still needs, then logs in with it. */
export function useOutsideBinding() {
  const store = useStore()
  const init = useInit()
  const attempt = useLoginAttempt()
  const kind = outsideKind.get() ?? ''
  const waiting = store.temporaryLoginStatus
  if (!waiting) void beginAnew()

  // A member who leaves the last of these pages has given the login up.
  onBeforeUnmount(() => {
    const goesOn = pageStack.value.some(({ route }) => pages.includes(route))
    if (!goesOn && outsideKind.get()) store.logout()
  })

  async function lacksInvite(told?: Flag): Promise<Reply<boolean>> {
    if (!Number(init.config.invite_open)) return okReply(false)
    if (told !== undefined) return okReply(isOn(told))
    return partOf(isMobile(), ({ is_need_code }) => Number(is_need_code) !== 0)
  }

  /** The login after the binding: the outside account's own, or that of the member who had the number already. */
  const loginAfter = (reply: Reply): Reply =>
    isOk(reply) && !loginOf(reply) ? { ...reply, data: { ...waiting, info: infoOf(reply) } } : reply

  const bind = async (contact: GivenContact, invite = '') =>
    loginAfter(await roadOf(kind, contact.account).bind(contact, invite))

  return {
    sendCode: (account: string) => roadOf(kind, account).sendCode(account),

    verify: (contact: GivenContact) =>
      attempt(async () => {
        const { check } = roadOf(kind, contact.account)
        const checked = await check?.(contact)
        if (checked && !isOk(checked)) return checked
        const lacks = kind === 'qq' ? okReply(false) : await lacksInvite(checked?.data?.is_invite)
        if (!isOk(lacks)) return lacks
        if (lacks.data) {
          typed.bound = contact
          return invitePage
        }
        const reply = await bind(contact)
        // A member who had the number already has a name and a picture.
        if (isOk(reply) && kind !== 'ios') isNewFromOutside.remove()
        return reply
      }),

    /** Goes on without a number or address. */
    skip: singly(() =>
      attempt(async () => {
        typed.bound = undefined
        const lacks = await lacksInvite()
        if (!isOk(lacks)) return lacks
        return lacks.data ? invitePage : loginAfter(okReply(''))
      }),
    ),

    /** With an invite code, or an empty one. */
    join: (invite: string) =>
      attempt(async () => {
        const { bound } = typed
        if (!bound && !invite) return loginAfter(okReply(''))
        return bind(bound ?? { account: '', code: '' }, invite)
      }),
  }
}
