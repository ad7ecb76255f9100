import { deviceId, deviceModel, isIos } from '@/kit/device'
import { MemberGone, members } from '@/kit/members'
import { phoneItem } from '@/kit/storage'
import type { Numeric, UserInfo } from './records'
import { type Id, isSameId } from './reply'
import { baseUrl, platformToken } from './settings'

/** The login: whose it is, and when it ends, in seconds. */
export const loginToken = phoneItem<string>('token')
export const loginEnd = phoneItem<Numeric>('token_time')
export const loginUser = phoneItem<UserInfo>('userInfo')
/** The service whose account logs in, until that account is bound. */
export const outsideKind = phoneItem<string>('thirdLoginType')

/** The id of the member who is logged in; false for a guest, and for a login that isn't bound to an account yet. */
export const getUserId = (): Id | false => (loginToken.get() && loginUser.get()?.uid) || false

/** Gives a function that tells later whether the same member is still logged in. Ask it before you use an answer. */
export function watchMember() {
  const uid = getUserId()
  return () => {
    const now = getUserId()
    return now === uid || isSameId(now, uid)
  }
}
members.watch = watchMember

/** For the `catch` of those who ask anew, for whoever is here now: gives nothing when the member has gone. */
export function ignoreGone(problem: unknown): undefined {
  if (!(problem instanceof MemberGone)) throw problem
}

/** Whose login has expired: until somebody else logs in, they are still here, and go on with the same pages. */
let expired: Id | false = false
/** Call it as a login ends. */
export const noteLogout = ({ isExpired }: { isExpired: boolean }) => void (expired = isExpired && getUserId())

/**
 * Asks for whoever is here now. Once a member has logged out, nobody may hear, keep or follow what comes for
 * them: this throws then, and of those who wait only their `finally` goes on. A guest who logs in is still here. All that
 * is sent goes through this, and so do the questions on the way to it.
 */
export function forAsker<Answer>(ask: () => Promise<Answer>) {
  const asker = getUserId()
  return ask().finally(() => {
    if (asker && !isSameId(asker, getUserId() || expired))
      throw new MemberGone('Whoever has asked is no longer here')
  })
}

/** Files and services elsewhere never see a token. */
const isBackEnd = (address: string) => new URL(address, baseUrl).origin === new URL(baseUrl).origin

/** Says who is asking. */
export const tokenHeaders = (address: string, withoutLogin = ''): Record<string, string> =>
  isBackEnd(address)
    ? { 'Platform-Token': platformToken, 'Access-Token': loginToken.get() || withoutLogin }
    : {}

/** The header by which the back end recognises a guest on iOS: it names their device. */
export const guestHeaders = (address: string): Record<string, string> =>
  isIos && !loginToken.get() && isBackEnd(address) ? { 'app-token': getAppToken() } : {}

const appToken = phoneItem<string>('AppToken')
function getAppToken() {
  const known = appToken.get()
  if (known) return known
  const made = `${deviceId()},${deviceModel}`
  appToken.set(made)
  return made
}
