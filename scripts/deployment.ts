import { existsSync, readFileSync } from 'node:fs'
import { loadEnv, type Plugin } from 'vite'

/** Names of servers; those of the example lead nowhere. */
const host = /^(?!(.+\.)?example\.com$)([\w-]+(\.[\w-]+)*|\[.+\])$/
/** Whether the app can read an address. A second "//" comes from pasting one address into another. */
const isAddress = (text: string) =>
  /^https?:\/\/(?!.*\/\/)/i.test(text) && URL.canParse(text) && host.test(new URL(text).hostname)
/** Browsers ask no address with a login in it, and from an https page no http one but on the same machine. */
const isBackEnd = (text: string) =>
  isAddress(text) &&
  /^(https:\/\/|http:\/\/(localhost|127\.0\.0\.1|\[::1\])(?=[:/]))(?![^/]*@)[^?#]*\/$/i.test(text)

interface Rule {
  fits: (value: string) => boolean
  /** What it must be or have. */
  must: string
  /** The app does without. */
  isOptional?: true
}

/** All settings that a deployment chooses. `.env.example` says what each does. */
const rules = {
  VITE_BASE_URL: {
    fits: isBackEnd,
    must:
      'be the whole address of your own back end, with https:// once, without a login, "#" or "?", and end with "/". ' +
      'For a trial, http://localhost will do',
  },
  VITE_PLATFORM_TOKEN: {
    fits: text => /^[a-z\d+/=]{64}$/i.test(text),
    must: 'be the 64 characters by which the back end knows the app',
  },
  VITE_CIPHER_KEY: {
    fits: text => Buffer.byteLength(text) === 16,
    must: 'have the 16 characters of the back end: "#" only counts between quotes, and "$" only as "\\$"',
  },
  VITE_CIPHER_VECTOR: {
    fits: text => /^\d{16}$/.test(text),
    must: 'be the 16 digits of the back end: the key is the one that may have letters',
  },
  VITE_IM_ACCESS_TOKEN: {
    fits: text => /^[a-z]+$/.test(text),
    must: 'be the word of the message server, in lower-case letters',
  },
  VITE_DEPLOY_ADDRESS: {
    fits: text => isAddress(text) && new URL(text).hash === '#/',
    must: 'be a whole address with https:// and end with "#/", in quotes',
    isOptional: true,
  },
  VITE_APP_PARTS: {
    fits: text => /^[23, ]*$/.test(text),
    must: 'be "2", "3", "2,3" or empty',
    isOptional: true,
  },
  VITE_SLIDER_FOLDER: {
    fits: text => /^[^/:]+(\/[^/:]+)*$/.test(text),
    must: 'be a path such as "login/slider", without "/" at its ends',
    isOptional: true,
  },
} satisfies Record<string, Rule>

/** The app can read no other. */
export type Setting = keyof typeof rules

/**
 * What is wrong with the settings, and with the text of their file, one line each. Values stay unsaid: the build's output
 * may be open to many.
 */
export function problemsOf(settings: Record<string, string | undefined>, file = '') {
  // A byte order mark, or a text in UTF-16.
  if (/^[\uFEFF\uFFFD]/.test(file)) return ['Save the file with your settings as UTF-8 without BOM.']
  const hint = (name: string) =>
    RegExp(`^\\s*${name}\\s*=.*^\\s*${name}\\s*=`, 'ms').test(file)
      ? ' It stands twice: the last one counts.'
      : ''
  const wrong = Object.entries<Rule>(rules)
    .filter(
      ([name, { fits, isOptional }]) =>
        !fits(settings[name] ?? '') && !(isOptional && settings[name] === undefined),
    )
    .map(([name, { must }]) => `${name} must ${must}.${hint(name)}`)
  // Vite's own stands among them.
  const unknown = Object.keys(settings).filter(name => !(name in rules) && name !== 'VITE_USER_NODE_ENV')
  return [...wrong, ...unknown.map(name => `${name} is no setting of this app: is it misspelt?`)]
}

/** A site for members must know its back end and have keys of its own; only the demo is built without. */
export const deployment: Plugin = {
  name: 'deployment',
  apply: 'build',
  config(_, { mode }) {
    const file = `.env.${mode}`
    const text = existsSync(file) ? readFileSync(file, 'utf8') : ''
    const problems = mode === 'demo' ? [] : problemsOf(loadEnv(mode, process.cwd()), text)
    if (problems.length)
      throw new Error(
        `${problems.join('\n')}\n` +
          'Copy .env.example to .env.production and fill it in, or build the demo: npm run build -- --mode demo',
      )
  },
}
