import { ask } from './dialogs'

/** Stands for the number of the SIM card; the back end turns it into one. */
export interface CarrierToken {
  access_token: string
  openid: string
}

export interface CarrierSignIn {
  /** Rejects without mobile data. */
  prepare: () => Promise<void>
  /** The carrier's own view asks the member; rejects when they close it. */
  signIn: () => Promise<CarrierToken>
  /** The kit's cloud function "onekey_login". */
  confirm: (token: CarrierToken) => Promise<void>
  /** Closes the carrier's view. */
  close: () => void
}

/** Ways into an account that need the phone or another app on it; a missing one isn't there. */
export interface SignIn {
  carrier?: CarrierSignIn
}

declare global {
  interface Window {
    phoneSignIn?: SignIn
  }
}

/** Lets every road be walked in a browser. The demo site reads the number from the token. */
const demo: SignIn = {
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
}

/** The phone's shell attaches its own before the app starts. */
export const signIn: SignIn = window.phoneSignIn ?? (import.meta.env.VITE_BASE_URL ? {} : demo)
