import { reactive } from 'vue'
import { usePage } from '@/kit/page'

/**
 * What the member has typed goes along from one login page to the next. It stays in memory: an address would
 * leave it in the browser's history.
 */
export const typed = reactive({
  account: '',
  /** For the page that asks a new number for an invite code, and then registers it. */
  code: '',
})

/** Whoever opens a login page may name the account. */
export function useTyped() {
  const { account } = usePage().query
  if (account) typed.account = account
  return typed
}
