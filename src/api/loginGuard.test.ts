/*
 * Checks when callbacks waiting for the login are run, and when they are dropped.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import {
  applyMustLoginPolicy,
  isLoginPending,
  markCheckingCache,
  markGuest,
  markLoggedIn,
  onLoginSettled,
  resetLoginGuard,
} from './loginGuard'

// The state lives in the module, so without this a test would begin with the login of the one
// before.
beforeEach(resetLoginGuard)

test('whoever waits for the login is told once, and one fault spares the others', () => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {})
  const told = vi.fn()
  markCheckingCache()
  onLoginSettled(() => {
    throw new Error('broken page')
  })
  onLoginSettled(told)
  expect(isLoginPending()).toBe(true)
  markLoggedIn()
  markLoggedIn()
  expect(told).toHaveBeenCalledTimes(1)
  expect(error).toHaveBeenCalledTimes(1)
  // The login is settled by now, so the callback runs at once.
  onLoginSettled(told)
  expect(told).toHaveBeenCalledTimes(2)
})

test('nobody is told while the login page is on its way, nor after a logout', () => {
  const told = vi.fn()
  expect(applyMustLoginPolicy(1)).toBe('guest')
  expect(applyMustLoginPolicy('1')).toBe('login_page')
  onLoginSettled(told)
  expect(isLoginPending()).toBe(false)
  expect(told).not.toHaveBeenCalled()
  // The reset also forgets who was waiting, so `markGuest` finds nobody to tell.
  resetLoginGuard()
  markGuest()
  expect(told).not.toHaveBeenCalled()
})
