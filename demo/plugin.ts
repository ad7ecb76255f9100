/*
 * Puts the demo's Hono app and its message sockets on Vite's own HTTP server, in development and
 * in preview. Requests under /site/ go through `only` to `answer`, upgrades under the same prefix
 * go to takeSockets, and the rest is left to Vite. Both ways reach the demo through a `load`
 * function: development asks Vite for the module at each request, preview runs it once and shares
 * that promise.
 */
import type { EventEmitter } from 'node:events'
import type { IncomingMessage, ServerResponse } from 'node:http'
import type { Duplex } from 'node:stream'
import { getRequestListener } from '@hono/node-server'
import type { Hono } from 'hono'
import { type Plugin, runnerImport } from 'vite'
import { type WebSocket, WebSocketServer } from 'ws'

type Site = { demo: Hono; connect: (line: WebSocket, address: string) => void }

/** Serves the demo community from the same address as the app, so that one command starts both. */
export function demoSite(): Plugin {
  const answer =
    (load: () => Promise<Site>) => async (request: IncomingMessage, response: ServerResponse) => {
      const { demo } = await load()
      await getRequestListener(demo.fetch, { overrideGlobalObjects: false })(request, response)
    }
  return {
    name: 'demo-site',
    // In development the demo community restarts whenever its own files change.
    configureServer(server) {
      const load = () => server.ssrLoadModule('/demo/index.ts') as Promise<Site>
      server.middlewares.use(only(answer(load)))
      takeSockets(server.httpServer, load)
    },
    transformIndexHtml: (_page, { server, path }) =>
      server && path === '/index.html'
        ? [{ tag: 'script', attrs: { type: 'module', src: '/demo/phone.ts' }, injectTo: 'body' }]
        : [],
    configurePreviewServer(server) {
      const loaded = runnerImport<Site>('./demo/index.ts').then(({ module }) => module)
      server.middlewares.use(only(answer(() => loaded)))
      takeSockets(server.httpServer, () => loaded)
    },
  }
}

/**
 * The middleware chain doesn't wait for promises, so a rejected answer, such as a failed load, is
 * handed to `next` as an error.
 */
const only =
  (answer: (request: IncomingMessage, response: ServerResponse) => Promise<void>) =>
  (request: IncomingMessage, response: ServerResponse, next: (error?: unknown) => void) =>
    request.url?.startsWith('/site/') ? void answer(request, response).catch(next) : next()

/** Takes the app's connections to the message server. Vite's own have another address. */
function takeSockets(server: EventEmitter | null, load: () => Promise<Site>) {
  const sockets = new WebSocketServer({ noServer: true })
  server?.on('upgrade', async (request: IncomingMessage, socket: Duplex, head: Buffer) => {
    const { url = '' } = request
    // Other listeners hear the same event, so a foreign socket must be left untouched for them,
    // Vite's hot reload among them.
    if (!url.startsWith('/site/')) return
    const { connect } = await load()
    sockets.handleUpgrade(request, socket, head, line => connect(line, url))
  })
}
