import { cbc } from '@noble/ciphers/aes.js'
import { cipherKey, cipherVector } from './settings'

const encoder = new TextEncoder()
const cipher = () => cbc(encoder.encode(cipherKey), encoder.encode(cipherVector))

/** The same text always gives the same result: the payment password is confirmed by comparing two of them. */
export function aesEncrypt(text: string): string {
  const bytes = cipher().encrypt(encoder.encode(text))
  return btoa(Array.from(bytes, byte => String.fromCharCode(byte)).join(''))
}

/** Raises an error for a damaged text. */
export function aesDecrypt(text: string): string {
  const bytes = Uint8Array.from(atob(text), character => character.charCodeAt(0))
  return new TextDecoder('utf-8', { fatal: true }).decode(cipher().decrypt(bytes))
}
