// @vitest-environment node
import { expect, it } from 'vitest'
import { demo } from './index'

let sites = 0

/** A fresh site; `call` posts JSON and gives the envelope. */
function freshSite() {
  const name = `test-${++sites}`
  return async (path: string, fields: object = {}, headers: Record<string, string> = {}) => {
    const response = await demo.request(`/site/${name}/${path}`, {
      method: 'POST',
      body: JSON.stringify(fields),
      headers,
    })
    return response.json()
  }
}

it('finds a path whatever its letter case and slashes', async () => {
  const call = freshSite()
  for (const path of ['vyapi/csrf/getToken', '/vyapi/csrf/getToken', 'VYAPI/Csrf/gettoken'])
    expect(await call(path)).toMatchObject({ code: 200, msg: 'ok', data: { csrf_token: expect.any(String) } })
  expect(await call('vyapi/csrf/nothing')).toMatchObject({ code: 404, msg: 'error' })
})
