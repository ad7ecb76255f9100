/// <reference types="vite/client" />

declare module '@vant/touch-emulator'

interface ViteTypeOptions {
  strictImportMetaEnv: unknown
}
// eslint-disable-next-line @typescript-eslint/no-empty-object-type -- Vite's own interface grows in no other way.
interface ImportMetaEnv extends Partial<Record<import('../scripts/deployment').Setting, string>> {}
