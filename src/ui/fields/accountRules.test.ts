import { expect, test } from 'vitest'
import { isEmail, isPhone, readPhone } from './accountRules'

test.each([
  ['+86 138-0000-0001', '13800000001'],
  ['8613800000001', '13800000001'],
  ['86138', '86138'],
  ['138000000012', '13800000001'],
])('a number typed as "%s" is %s', (typed, phone) => {
  expect(readPhone(typed)).toBe(phone)
})

test.each([
  ['11300000000', true],
  ['19900000000', true],
  ['12800000000', false],
  ['1380000000', false],
])('%s is a phone number: %s', (text, fits) => {
  expect(isPhone(text)).toBe(fits)
})

test.each([
  ['lin.wan-1_a@mail-1.example.com', true],
  ['lin..wan@example.com', false],
  ['linwan@example', false],
  ['linwan@example.COM', false],
  ['@example.com', false],
])('%s is an address: %s', (text, fits) => {
  expect(isEmail(text)).toBe(fits)
})
