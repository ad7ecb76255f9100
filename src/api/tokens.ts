import { deviceId, deviceModel, systemName } from '@/kit/device'
import { getItem, setItem } from '@/kit/storage'
import { baseUrl, platformToken } from './settings'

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
