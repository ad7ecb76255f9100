import { version } from '../../package.json'
import type { Visit } from './answerOf'
import { systemName } from './device'

interface PushMessage {
  title: string
  content: string
  payload?: { url?: string }
}

interface WakeUpLink {
  id?: string
  /** "1": the link names a post. */
  h5guide?: string
  inviteCode?: string
}

/** What the phone itself asks its owner to allow, by the names on Android, such as "android.permission.CAMERA". */
interface Permissions {
  isGranted: (name: string) => Visit<boolean>
  /** "never": refused for good, the phone asks no more. */
  request: (name: string) => Visit<'granted' | 'denied' | 'never'>
  openSettings: () => void
}

/** How the member came back from another app; "unknown" when it didn't tell. */
export type AppOutcome = 'done' | 'cancelled' | 'failed' | 'unknown'

export interface StorePurchase {
  outcome: AppOutcome
  receipt?: string
}

export interface SharedPage {
  title: string
  summary: string
  link: string
  /** Web address, or a "data:" address, which holds the whole picture. */
  picture: string
}

export type SharePlace = 'chat' | 'moments'

export type PayApp = 'weixin' | 'alipay'

/**
 * What only the phone's own shell around the app can do. A phone app that shows this one in a web view sets it as
 * `window.phoneShell` before the page's own scripts run; what isn't marked with "?" it must have. A `Visit` is a promise.
 */
interface PhoneShell {
  /** Such as "1.2.0": the back end may offer a newer one. */
  appVersion: string
  /** The member has agreed to the privacy terms, which the shell shows. Until then, taps on messages open nothing. */
  privacyAgreed: boolean
  /** Names this phone to the push service; empty without one. */
  pushClientId: () => Promise<string>
  /** One has come while the app is open; `notify` then shows it as the phone shows others. */
  onPush: (listener: (message: PushMessage) => void) => void
  onPushTap: (listener: (message: PushMessage) => void) => void
  notify: (message: PushMessage) => void
  setBadge: (count: number) => void
  /** The JSON with which another app has opened this one. Empty when none has, and from the second call on. */
  takeArguments?: () => string
  /** A link of the site has opened the app. */
  onWakeUp?: (listener: (link: WakeUpLink) => void) => void
  /** Missing where nothing has to be asked for first: a browser asks by itself when a page picks or records. */
  permissions?: Permissions
  /** Sends a page to a chat that the member picks, or shows it in their moments. */
  share?: (place: SharePlace, page: SharedPage) => Visit<AppOutcome>
  /**
   * Hands an order to a payment app as the back end has written it for that app: a text for Alipay, a record for WeChat.
   * Missing: there are none.
   */
  pay?: (app: PayApp, order: unknown) => Visit<AppOutcome>
  /** Buys a product of the phone's own store; the receipt proves it. Missing: there is none. */
  buy?: (productId: string) => Visit<StorePurchase>
  /** Brings back what was bought there. */
  restorePurchases?: () => Visit<void>
  /** Shows the video of an advert slot: "done" when it was seen to its end, "cancelled" when it was left. */
  rewardedVideo?: (slot: string) => Visit<AppOutcome>
  /** Puts the picture at a "blob:" address into the album. */
  savePicture?: (address: string) => Visit<void>
}

declare global {
  interface Window {
    phoneShell?: PhoneShell
  }
}

const browser: PhoneShell = {
  appVersion: version,
  privacyAgreed: false,
  pushClientId: async () => '',
  onPush: () => {},
  onPushTap: () => {},
  notify: () => {},
  setBadge: () => {},
}

export const shell = window.phoneShell ?? browser

/** Tells the back end from where a new member registers. */
export const getPlatformName = () => (window.phoneShell ? systemName : 'h5')
