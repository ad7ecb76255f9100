import { loadEnv, type Plugin } from 'vite'

/** A site for members must know its back end; only the demo is built without one. */
export const deployment: Plugin = {
  name: 'deployment',
  apply: 'build',
  config(_, { mode }) {
    const address = loadEnv(mode, process.cwd()).VITE_BASE_URL ?? ''
    if (mode !== 'demo' && !/^https?:\/\/.+\/$/.test(address))
      throw new Error(
        `VITE_BASE_URL must be the back end's address and end with "/" (it is "${address}").\n` +
          'Copy .env.example to .env.production and fill it in, or build the demo: npm run build -- --mode demo',
      )
  },
}
