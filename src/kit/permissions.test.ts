/*
 * Plays the phone's side through a stubbed `shell.permissions` and checks what `mayUse` answers,
 * when the reason shows and when the settings open.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { dialogs, question } from './dialogs'
import { mayUse } from './permissions'
import { shell } from './shell'

afterEach(() => delete shell.permissions)

test.each(['granted', 'denied', 'never'] as const)(
  'the phone asks once, with the reason above: %s',
  async given => {
    const openSettings = vi.fn()
    // The title is checked inside the request because the reason stands only while the phone asks.
    const request = vi.fn(async () => (expect(dialogs.reason?.title).toContain('相机'), given))
    shell.permissions = { isGranted: async () => false, request, openSettings }
    const answer = mayUse('CAMERA')
    // `mayUse` now waits for this dialog, so awaiting `answer` before replying would hang.
    if (given === 'never') {
      await expect.poll(() => question.value?.confirmText).toBe('去设置')
      question.value?.answer(true)
    }
    expect(await answer).toBe(given === 'granted')
    expect(dialogs.reason).toBeUndefined()
    expect(openSettings).toHaveBeenCalledTimes(given === 'never' ? 1 : 0)
  },
)

test.each([
  ['an error', () => Promise.reject(new Error('busy'))],
  ['words of its own', () => JSON.parse('"authorized"')],
])('after %s the phone is asked what it has allowed, and the reason is gone', async (_, request) => {
  // The first `false` makes `mayUse` ask; neither outcome equals 'granted', so the second look,
  // `true`, decides.
  const isGranted = vi.fn().mockResolvedValueOnce(false).mockResolvedValue(true)
  shell.permissions = { isGranted, request: async () => request(), openSettings: () => {} }
  expect(await mayUse('CAMERA')).toBe(true)
  expect(dialogs.reason).toBeUndefined()
})
