import { reactive } from 'vue'

/**
 * What the member has typed goes along from one login page to the next. It stays in memory: an address would
 * leave it in the browser's history.
 */
export const typed = reactive({
  account: '',
  /** For the page that asks a new number for an invite code, and then registers it. */
  code: '',
})
