import { loginEnd, loginToken, loginUser } from '@/api/session'
import { connectLogin } from '@/api/loginWatch'
import type { LoginResult } from '@/api/records'
import { baseUrl } from '@/api/settings'
import { phoneItem } from '@/kit/storage'

connectLogin({ isStarting: () => true, logout: () => {}, navToLoginUrl: async () => {} })

/** Calls that only the demo site has: "fault", "config" ... Their answers arrive letter for letter. */
export async function tellSite<Data>(path: string, fields: object) {
  const answer = await fetch(`${baseUrl}demo/${path}`, { method: 'POST', body: JSON.stringify(fields) })
  return (await answer.json()).data as Data
}

/** Logs in a member of the demo site, as the app finds them when it starts. */
export async function logIn(uid: number) {
  const { user, token, token_time } = await tellSite<LoginResult>('login', { uid })
  loginUser.set(user)
  loginToken.set(token)
  loginEnd.set(token_time)
}

/** Leaves on the phone what an earlier visit would have kept there. */
export const leaveCopy = (name: string, value: unknown) =>
  phoneItem('cache').set([{ name, value, lastTime: 0, time: Number.MAX_SAFE_INTEGER }])
