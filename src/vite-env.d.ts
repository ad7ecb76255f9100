/// <reference types="vite/client" />

declare module '@vant/touch-emulator'

interface ImportMetaEnv {
  readonly VITE_BASE_URL?: string
  readonly VITE_DEPLOY_ADDRESS?: string
  readonly VITE_PLATFORM_TOKEN?: string
  readonly VITE_CIPHER_KEY?: string
  readonly VITE_CIPHER_VECTOR?: string
  readonly VITE_IM_ACCESS_TOKEN?: string
  readonly VITE_SLIDER_FOLDER?: string
  readonly VITE_APP_PARTS?: string
}
