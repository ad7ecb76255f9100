import { expect } from 'vitest'
import { watch } from 'vue'
import { dialogs } from '@/kit/dialogs'

const toasts: string[] = []
watch(
  () => dialogs.toast,
  toast => toast && toasts.push(toast.text),
  { flush: 'sync' },
)

/** Waits until a toast has said this. On a busy machine it may be over before a tap is known to be done. */
export const told = (text: string) =>
  expect.poll(() => toasts.splice(0, toasts.indexOf(text) + 1)).toContain(text)
