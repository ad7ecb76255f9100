import { getRequestListener } from '@hono/node-server'
import type { Connect, Plugin } from 'vite'
import { demo } from './index'

/** Serves the demo community from the same address as the app, so that one command starts both. */
export function demoSite(): Plugin {
  const listener = getRequestListener(demo.fetch, { overrideGlobalObjects: false })
  const install = ({ middlewares }: { middlewares: Connect.Server }) => {
    middlewares.use((request, response, next) =>
      request.url?.startsWith('/site/') ? void listener(request, response) : next(),
    )
  }
  return { name: 'demo-site', configureServer: install, configurePreviewServer: install }
}
