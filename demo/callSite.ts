import { demo } from './index'
import { siteNamed } from './site'

let sites = 0

/** A fresh site, for tests; it posts JSON and gives the envelope. */
export function freshSite() {
  const site = `test-${++sites}`
  const send = async (path: string, fields: object = {}, headers: Record<string, string> = {}) => {
    const body = JSON.stringify(fields)
    const response = await demo.request(`/site/${site}/${path}`, { method: 'POST', body, headers })
    return response.json()
  }
  return {
    site: siteNamed(site),
    send,
    /** Makes calls as that member, or as a guest, with a CSRF token. */
    async as(uid?: number) {
      const login = uid && (await send('demo/login', { uid })).data.token
      return async (path: string, fields: object = {}) => {
        const { csrf_token } = (await send('vyapi/csrf/getToken')).data
        return send(path, fields, { 'X-CSRF-TOKEN': csrf_token, ...(login && { 'Access-Token': login }) })
      }
    },
  }
}

export type CallSite = Awaited<ReturnType<ReturnType<typeof freshSite>['as']>>
