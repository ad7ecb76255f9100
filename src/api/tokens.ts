import { deviceId, deviceModel, systemName } from '@/kit/device'
import { getItem, setItem } from '@/kit/storage'
import { type Id, isSameId } from './reply'
import { baseUrl, platformToken } from './settings'

/** The id of the member who is logged in; false for a guest, and for a login that isn't bound to an account yet. */
export function getUserId(): Id | false {
  const user = getItem('userInfo')
  return (getItem('token') && user && user.uid) || false
}

/** Gives a function that tells later whether the same member is still logged in. Ask it before you use an answer. */
export function watchMember() {
  const uid = getUserId()
  return () => {
    const now = getUserId()
    return now === uid || isSameId(now, uid)
  }
}

/** Files and services elsewhere never see a token. */
const isBackEnd = (address: string) => new URL(address, baseUrl).origin === new URL(baseUrl).origin

/** Says who is asking. */
export const tokenHeaders = (address: string, withoutLogin = ''): Record<string, string> =>
  isBackEnd(address)
    ? { 'Platform-Token': platformToken, 'Access-Token': getItem('token') || withoutLogin }
    : {}

/** The header by which the back end recognises a guest on iOS: it names their device. */
export const guestHeaders = (address: string): Record<string, string> =>
  systemName === 'ios' && !getItem('token') && isBackEnd(address) ? { 'app-token': getAppToken() } : {}

function getAppToken() {
  const known = getItem('AppToken')
  if (known) return known
  const made = `${deviceId()},${deviceModel}`
  setItem('AppToken', made)
  return made
}
