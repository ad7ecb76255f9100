import { connectHttp, http } from '@/api/http'
import type { LoginResult } from '@/api/records'
import { isOk } from '@/api/reply'
import { csrfGetToken } from '@/api/account'
import { setItem } from '@/kit/storage'

/** The site takes some calls only with a token. */
connectHttp({
  logout: () => {},
  navToLoginUrl: async () => {},
  async getCsrfToken() {
    const reply = await csrfGetToken()
    return isOk(reply) ? reply.data.csrf_token : ''
  },
})

/** Calls that only the demo site has: "fault", "config" ... */
export const tellSite = async <Data>(path: string, fields: object) =>
  (await http.post<Data>(`demo/${path}`, fields)).data.data as Data

/** A member of the demo site, as the app finds them when it starts. */
export async function logIn(uid: number) {
  const { user, token, token_time } = await tellSite<LoginResult>('login', { uid })
  setItem('userInfo', user)
  setItem('token', token)
  setItem('token_time', token_time)
}

/** The phone has kept this of an earlier visit. */
export const leaveCopy = (name: string, value: unknown) =>
  setItem('cache', [{ name, value, lastTime: 0, time: Number.MAX_SAFE_INTEGER }])
