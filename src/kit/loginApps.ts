import { appAddress } from './address'
import type { Visit } from './answerOf'
import { isIos } from './device'
import { ask } from './dialogs'

export interface WechatProof {
  access_token: string
  openid: string
}
/** Stands for the phone number of the SIM card: the back end finds the number by it. */
type CarrierToken = WechatProof

export interface CarrierLogin {
  /** Rejects without mobile data. */
  prepare: () => Visit<void>
  /** The carrier's own view asks the member; rejects when they close it. */
  signIn: () => Visit<CarrierToken>
  /** Calls the cloud function "onekey_login" with the token. */
  confirm: (token: CarrierToken) => Visit<void>
  /** Closes the carrier's view. */
  close: () => void
}

export interface QqProof {
  access_token: string
  /** As the app tells it: name, picture and so on. */
  userInfo: object
}

/**
 * Ways to log in that need the phone or another app on it; those that this phone lacks are missing. A phone app that shows
 * this one in a web view sets them as `window.phoneSignIn` before the page's own scripts run. The apps give a proof of who
 * the member is, nothing when the member says no, and reject when it fails. A `Visit` is a promise.
 */
interface LoginApps {
  carrier?: CarrierLogin
  weixin?: () => Visit<WechatProof | undefined>
  qq?: () => Visit<QqProof | undefined>
  /** The whole record about the member, with the token in it. */
  apple?: () => Visit<object | undefined>
  /** Only where the community runs inside these apps; they give a code that is good for one login. */
  dingding?: (organisation: string) => Visit<string | undefined>
  fly?: (appId: string) => Visit<string | undefined>
}

declare global {
  interface Window {
    phoneSignIn?: LoginApps
  }
}

const isDemo = !import.meta.env.VITE_BASE_URL
const actors = () => import('./playedApps')
async function asked<Proof>(app: string, proofOf: (name: string) => Proof) {
  const name = await (await actors()).playLogin(app)
  return name === undefined ? undefined : proofOf(name)
}

/** The app inside which the demo pretends to run: `?inside=dingding` or `?inside=fly`. */
const host = appAddress.searchParams.get('inside')

/** For the demo: lets every way to log in be tried in a browser. The demo site reads from the token who it is. */
const demo: LoginApps = {
  carrier: {
    prepare: async () => {},
    async signIn() {
      const content = '演示：以本机号码 138****0012 登录？'
      if (!(await ask({ content, confirmText: '登录' }))) throw new Error('cancelled')
      return { access_token: 'demo-sim-13800000012', openid: 'demo' }
    },
    confirm: async () => {},
    close: () => {},
  },
  weixin: () => asked('微信', name => ({ access_token: `weixin-${name}`, openid: name })),
  qq: () => asked('QQ', name => ({ access_token: `QQ-${name}`, userInfo: { nickName: name } })),
  apple: isIos ? () => asked('Apple', name => ({ identityToken: `apple_id-${name}` })) : undefined,
  dingding: host === 'dingding' ? () => asked('钉钉', name => `dingding-${name}`) : undefined,
  fly: host === 'fly' ? () => asked('飞书', name => `fly-${name}`) : undefined,
}

export const loginApps: LoginApps = window.phoneSignIn ?? (isDemo ? demo : {})

/** Goes to another service's web page, which leads the member back to a page of the app. */
export const visitService = (address: string) =>
  isDemo ? void actors().then(({ playService }) => playService(address)) : location.assign(address)
