import { appAddress } from '@/kit/address'
import type { Address } from '@/kit/route'

/**
 * What a deployment chooses at build time (`.env.example` names it all). Without a back end of its own the
 * app talks to the demo community; `?site=<name>` opens a site that nobody else has changed.
 */
const env = import.meta.env
const demoSite = appAddress.searchParams.get('site') ?? 'demo'

/** Back end; absolute, ends with "/". */
export const baseUrl = env.VITE_BASE_URL ?? `${appAddress.origin}/site/${demoSite}/`

/** The whole address of a file. The back end may send only a path. */
export const fileAddress = (file = '') =>
  !file || /^([a-z]+:|\/\/)/i.test(file) ? file : baseUrl + file.replace(/^\/+/, '')

/** A picture or font that the back end serves for the app itself. A lone "%" is escaped, an escape stays. */
export const getStaticFilePath = (path: string) =>
  `${baseUrl}public/frontend/${path}`.replace(/%(?![0-9a-f]{2})/gi, '%25')

/** Web front end that shared links lead to; ends with "#/". */
export const deployAddress = env.VITE_DEPLOY_ADDRESS ?? `${appAddress.origin}${appAddress.pathname}#/`

/** A link to one of the app's pages, to be sent to somebody. */
export const linkToPage = (address: Address) => deployAddress + address.slice(1)

export const platformToken =
  env.VITE_PLATFORM_TOKEN ?? 'ZGVtby1wbGF0Zm9ybS10b2tlbi1vZi10aGUtbGFudGluZy1jb21tdW5pdHktMDE='

/** Shared with the back end: 16 characters each. */
export const cipherKey = env.VITE_CIPHER_KEY ?? '583146tulipfox37'
export const cipherVector = env.VITE_CIPHER_VECTOR ?? '8806517359924608'

/** Shared with the message server. */
export const imAccessToken = env.VITE_IM_ACCESS_TOKEN ?? 'tulip'

/** Holds the pictures 1.jpg to 5.jpg of the slider check, below `public/frontend/`. */
export const sliderFolder = env.VITE_SLIDER_FOLDER ?? 'login/slider'

/** What members can add to their posts: 2 goods of the mall, 3 courses of the school. */
const appParts = env.VITE_APP_PARTS ?? '2,3'
export const sellsGoods = appParts.includes('2')
export const sellsCourses = appParts.includes('3')

export const loginPage = '/user/login-reg/ophonelogin'
