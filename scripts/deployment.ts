import { loadEnv, type Plugin } from 'vite'

/** Keys that each site has to choose itself: those of the demo are in every copy of this app, for anybody to read. */
const cipher = ['VITE_CIPHER_KEY', 'VITE_CIPHER_VECTOR']
const secrets = [...cipher, 'VITE_IM_ACCESS_TOKEN']

/** Whether the app can read an address. Those of the example lead nowhere. */
const isAddress = (text: string) =>
  /^https?:\/\//.test(text) && URL.canParse(text) && !/(^|\.)example\.com$/.test(new URL(text).hostname)

/** A site for members must know its back end and have keys of its own; only the demo is built without. */
export const deployment: Plugin = {
  name: 'deployment',
  apply: 'build',
  config(_, { mode }) {
    if (mode === 'demo') return
    const settings = loadEnv(mode, process.cwd())
    const { VITE_BASE_URL: address = '', VITE_DEPLOY_ADDRESS: links } = settings
    const missing = secrets.filter(name => !settings[name])
    const cut = cipher.filter(name => ![0, 16].includes(Buffer.byteLength(settings[name] ?? '')))
    const problems = [
      !(isAddress(address) && /^[^?#]+\/$/.test(address)) &&
        `VITE_BASE_URL must be your back end's whole address, without "#" and "?", and end with "/" (it is "${address}").`,
      links !== undefined &&
        !(isAddress(links) && new URL(links).hash === '#/') &&
        `VITE_DEPLOY_ADDRESS must be a whole address and end with "#/", in quotes (it is "${links}"): no link would lead to its page.`,
      !/^(\d(,\d)*)?$/.test(settings.VITE_APP_PARTS ?? '') &&
        'VITE_APP_PARTS must be numbers with commas and no spaces, such as "2,3".',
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
