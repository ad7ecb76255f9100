import { version } from '../../package.json'

export interface PushMessage {
  title: string
  content: string
  payload?: { url?: string }
}

/** What only the phone's own shell around the app can do. It attaches itself as `phoneShell` before the app starts. */
export interface PhoneShell {
  appVersion: string
  /** The member has agreed to the privacy terms. */
  privacyAgreed: boolean
  /** Names this phone to the push service; empty without one. */
  pushClientId: () => Promise<string>
  onPush: (listener: (message: PushMessage) => void) => void
  onPushTap: (listener: (message: PushMessage) => void) => void
  notify: (message: PushMessage) => void
  setBadge: (count: number) => void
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
