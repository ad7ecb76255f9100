/*
 * Sends and fetches files through real requests to the server that the tests run on; only the last
 * test bends `XMLHttpRequest`, to make its first attempt fail.
 */
import { expect, test, vi } from 'vitest'
import { fileAt, localAddress } from './files'
import { sendRequest } from './network'
import { downloadFile, sendAsForm } from './transfers'

const site = `${location.origin}/site/${crypto.randomUUID()}/`

test('a picked file reaches the back end', async () => {
  const { data } = await sendRequest({ url: `${site}demo/login`, method: 'POST', data: { uid: 1 } })
  const { token } = (data as { data: { token: string } }).data
  const file = localAddress(new File([new Uint8Array(3_000_000)], '兰花 #1.png', { type: 'image/png' }))
  expect((await fileAt(file)).name).toBe('兰花 #1.png')
  const sent: number[] = []
  const answer = await sendAsForm({
    url: `${site}vyapi/common/uploadPicture`,
    file,
    headers: { 'Access-Token': token },
    onProgress: percent => sent.push(percent),
  })
  expect(answer).toMatchObject({ statusCode: 200, data: { data: { path: expect.any(String) } } })
  // Percentages are rounded down, so 100 comes only when everything has been sent.
  expect(sent.at(-1)).toBe(100)
})

test('an error page is no download', async () => {
  const address = await downloadFile({ url: import.meta.url })
  expect(await (await fetch(address)).text()).toContain('downloadFile')
  // A 404 still loads as a normal answer: `downloadFile` itself has to turn the status into an
  // error.
  await expect(downloadFile({ url: `${site}nothing` })).rejects.toThrow('404')
})

test('a file comes, though its server allows no headers', async () => {
  // The browser asks such a server for nothing.
  vi.spyOn(XMLHttpRequest.prototype, 'setRequestHeader').mockImplementation(function (this: XMLHttpRequest) {
    // Opening it again swaps the address for one where nothing answers. The second attempt sets no
    // headers, so it never gets here and reaches the real file.
    this.open('GET', 'http://localhost:1')
  })
  const address = await downloadFile({ url: import.meta.url, headers: { 'Access-Token': 't1' } })
  expect(await (await fetch(address)).text()).toContain('downloadFile')
})
