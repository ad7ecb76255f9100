import { reactive } from 'vue'
import { usePage } from '@/kit/page'

/**
 * What the member has typed goes along from one login page to the next. It stays in memory: an address would
 * leave it in the browser's history.
 */
export const typed = reactive({
  account: '',
  code: '',
  /** The agreements. */
  ticked: false,
  /** When the next code may be asked for, in ms. */
  codeWaitEnd: 0,
})

export const forgetTyped = () =>
  Object.assign(typed, { account: '', code: '', ticked: false, codeWaitEnd: 0 })

/** Whoever opens a login page may name the account. */
export function useTyped() {
  const { account } = usePage().query
  if (account) typed.account = account
  return typed
}
