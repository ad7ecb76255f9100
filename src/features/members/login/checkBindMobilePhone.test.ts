/*
 * Checks which page, if any, missingBinding picks for a rule.
 */
import { expect, test } from 'vitest'
import { missingBinding } from './checkBindMobilePhone'

/**
 * Has neither phone nor e-mail, and needs a code. Rows use it as it is or change one field, once
 * to the string '1'.
 */
const account = { is_bind_phone: 0, is_bind_email: 0, is_need_code: 1 }
test.each([
  ['0', account, '/user/login-reg/wechat-input-code'],
  ['0', { ...account, is_need_code: 0 }, undefined],
  ['0', { ...account, is_bind_code: 1 }, undefined],
  ['0', { ...account, is_bind_email: 1 }, undefined],
  ['1', account, '/user/login-reg/wechat-bind'],
  ['3', { ...account, is_bind_phone: '1' }, undefined],
  ['4', account, '/user/login-reg/wechat-bind?type=email'],
])('a site with rule %s asks a new outside account %j for %s', (rule, state, page) => {
  expect(missingBinding(rule, state)).toBe(page)
})
