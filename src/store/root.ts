import { defineStore } from 'pinia'
import { clearStorageKeep } from '@/api/wipes'
import { isAddress } from '@/kit/navigation'
import { useCache } from './keptUntilLogout'
import { useAdverts } from './adverts'
import { useAi } from './ai'
import { useAppUpdate } from './appUpdate'
import { useFontLevel } from './fontLevel'
import { useChoices } from './choices'
import { endWriting } from './keptWriting'
import { useLogin } from './login'
import { getUserId, loginToken, noteLogout, outsideKind } from '@/api/session'
import { useMember } from './member'
import { useMessages } from './messages'
import { useShopCounts } from './shopCounts'
import { forgetRecords } from './records'
import { afterLogin, leadBackTo, leavePages, wayBack } from './wayfinding'

/** The state that all pages share; each subject has a file of its own. */
export const useStore = defineStore('root', () => {
  const member = useMember()
  const messages = useMessages(member.userInfo)
  const choices = useChoices()
  const shopCounts = useShopCounts(member.hasLogin)

  /** Ends the login and clears whatever the next member must not see; opens no page. After an expiry, writing stays. */
  function logout({ isExpired = false } = {}) {
    // One expired login is noticed by many answers.
    if (isExpired && !loginToken.get()) return
    const uid = getUserId()
    noteLogout({ isExpired })
    // What a guest writes stays for their login.
    if (uid && !isExpired) endWriting()
    // Whoever gives up a login through another app still comes back to the page where they wanted to log in.
    const target = outsideKind.get() && afterLogin.get()
    const way = wayBack()
    member.forgetMember()
    choices.forgetChoices()
    messages.forgetMessages()
    shopCounts.forgetShopCounts()

    const ai = useAi()
    const cache = useCache()
    ai.translateSource = ''
    ai.isFirstTranslate = true
    cache.clear()
    forgetRecords()
    clearStorageKeep()
    if (uid && isExpired) leavePages(uid)
    if (target && isAddress(target)) leadBackTo(target, way)
    ai.save()
    cache.save()
  }

  return {
    ...member,
    ...useLogin(member, logout),
    logout,
    ...messages,
    ...choices,
    ...useAdverts(),
    ...useAppUpdate(),
    ...shopCounts,
    ...useFontLevel(),
  }
})
