import { createCipheriv, createDecipheriv } from 'node:crypto'

// The same settings as the app's.
const key = process.env.VITE_CIPHER_KEY ?? '583146tulipfox37'
const vector = process.env.VITE_CIPHER_VECTOR ?? '8806517359924608'

export function encipher(text: string) {
  const cipher = createCipheriv('aes-128-cbc', key, vector)
  return cipher.update(text, 'utf8', 'base64') + cipher.final('base64')
}

/** Deciphers a text, which may be URL-encoded. Gives an empty text when it was enciphered with another key. */
export function decipher(given: unknown) {
  try {
    const decipher = createDecipheriv('aes-128-cbc', key, vector)
    return decipher.update(decodeURIComponent(String(given)), 'base64', 'utf8') + decipher.final('utf8')
  } catch {
    return ''
  }
}
