import { loadEnv, type Plugin } from 'vite'

/** Keys that each site has to choose itself: those of the demo are in every copy of this app, for anybody to read. */
const cipher = ['VITE_CIPHER_KEY', 'VITE_CIPHER_VECTOR']
const secrets = [...cipher, 'VITE_IM_ACCESS_TOKEN']

/** A site for members must know its back end and have keys of its own; only the demo is built without. */
export const deployment: Plugin = {
  name: 'deployment',
  apply: 'build',
  config(_, { mode }) {
    if (mode === 'demo') return
    const settings = loadEnv(mode, process.cwd())
    const address = settings.VITE_BASE_URL ?? ''
    const missing = secrets.filter(name => !settings[name])
    const cut = cipher.filter(name => ![0, 16].includes(Buffer.byteLength(settings[name] ?? '')))
    const problems = [
      !/^https?:\/\/.+\/$/.test(address) &&
        `VITE_BASE_URL must be the back end's address and end with "/" (it is "${address}").`,
      !(settings.VITE_DEPLOY_ADDRESS ?? '#/').endsWith('#/') &&
        'VITE_DEPLOY_ADDRESS must end with "#/", in quotes: no shared link would lead to its page.',
      missing.length && `${missing.join(', ')} must be set, as in the back end.`,
      cut.length &&
        `${cut.join(', ')} must have 16 characters: "#" only counts between quotes, and "$" only as "\\$".`,
    ].filter(Boolean)
    if (problems.length)
      throw new Error(
        `${problems.join('\n')}\n` +
          'Copy .env.example to .env.production and fill it in, or build the demo: npm run build -- --mode demo',
      )
  },
}
