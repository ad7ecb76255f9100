/*
 * Holds encryption and decryption to fixed pairs of text and Base64, in both directions.
 */
import { expect, test } from 'vitest'
import { aesDecrypt, aesEncrypt } from './cipher'

test.each([
  ['13800138000', 'KvBySCvnEPGFHEIbaGSXwg=='],
  ['兰亭社区 🌸', 'nr98mNRrKlfHnL0Zwv2hO8lkLJYMQFlciReV0nzFZAE='],
  ['', 'w0r/60IB3cYpNSjQ9/iESQ=='],
])('%s crosses to the back end and back', (text, enciphered) => {
  expect(aesEncrypt(text)).toBe(enciphered)
  expect(aesDecrypt(enciphered)).toBe(text)
})

test('a damaged text raises an error', () => {
  // The first sample above with only its first character changed.
  expect(() => aesDecrypt('AvBySCvnEPGFHEIbaGSXwg==')).toThrow()
})
