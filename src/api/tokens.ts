import { deviceId, deviceModel, systemName } from '@/kit/device'
import { getItem, setItem } from '@/kit/storage'
import { type Id, isSameId } from './reply'
import { baseUrl, platformToken } from './settings'

/** Who is logged in, also before the app knows their record. An outside login that isn't bound yet is nobody's. */
export function getUserId(): Id | false {
  const user = getItem('userInfo')
  return (getItem('token') && user && user.uid) || false
}

/** Tells later whether the one who is logged in now still is. An answer to somebody else is lost without it. */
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

/** By its device the back end knows a guest on iOS again. */
export const guestHeaders = (address: string): Record<string, string> =>
  systemName === 'ios' && !getItem('token') && isBackEnd(address) ? { 'app-token': getAppToken() } : {}

function getAppToken() {
  const known = getItem('AppToken')
  if (known) return known
  const made = `${deviceId()},${deviceModel}`
  setItem('AppToken', made)
  return made
}
