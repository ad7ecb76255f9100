import type { IncomingMessage, ServerResponse } from 'node:http'
import { getRequestListener } from '@hono/node-server'
import type { Hono } from 'hono'
import { type Plugin, runnerImport } from 'vite'

type Site = { demo: Hono }

/** Serves the demo community from the same address as the app, so that one command starts both. */
export function demoSite(): Plugin {
  const answer =
    (load: () => Promise<Site>) => async (request: IncomingMessage, response: ServerResponse) => {
      const { demo } = await load()
      await getRequestListener(demo.fetch, { overrideGlobalObjects: false })(request, response)
    }
  return {
    name: 'demo-site',
    // While it is developed, the community starts anew whenever its own files change.
    configureServer(server) {
      const load = () => server.ssrLoadModule('/demo/index.ts') as Promise<Site>
      server.middlewares.use(only(answer(load)))
    },
    configurePreviewServer(server) {
      const loaded = runnerImport<Site>('./demo/index.ts')
      server.middlewares.use(only(answer(async () => (await loaded).module)))
    },
  }
}

const only =
  (answer: (request: IncomingMessage, response: ServerResponse) => Promise<void>) =>
  (request: IncomingMessage, response: ServerResponse, next: (error?: unknown) => void) =>
    request.url?.startsWith('/site/') ? void answer(request, response).catch(next) : next()
