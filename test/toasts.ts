import { expect } from 'vitest'
import { watch } from 'vue'
import { dialogs } from '@/kit/dialogs'

const toasts: string[] = []
watch(
  () => dialogs.toast,
  toast => toast && toasts.push(toast.text),
  { flush: 'sync' },
)

/** Until the member has been told so. On a busy machine a toast may be over before a tap is known to be done. */
export const told = (text: string) =>
  expect.poll(() => toasts.splice(0, toasts.indexOf(text) + 1)).toContain(text)
