import { once } from 'node:events'
import { createServer, request } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, inject, onTestFinished, vi } from 'vitest'

/** Stands between a phone and the app until the test ends, and loses what the test says. */
export async function openLine(loses?: RegExp) {
  const lost: string[] = []
  const server = createServer((asked, answer) => {
    const { url = '', method, headers } = asked
    if (line.loses?.test(url)) {
      lost.push(url)
      asked.socket.destroy()
      return
    }
    const passed = request(new URL(url, inject('appAddress')), { method, headers }, reply => {
      answer.writeHead(reply.statusCode ?? 502, reply.headers)
      reply.pipe(answer)
    })
    passed.on('error', () => answer.destroy())
    asked.pipe(passed)
  }).listen(0)
  await once(server, 'listening')
  onTestFinished(() => {
    server.close()
    server.closeAllConnections()
  })
  const line = {
    address: `http://localhost:${(server.address() as AddressInfo).port}/`,
    loses,
    /** Once something got lost, nothing more does. */
    async comesBack() {
      await vi.waitFor(() => expect(lost).not.toEqual([]), 30_000)
      lost.length = 0
      line.loses = undefined
    },
  }
  return line
}
