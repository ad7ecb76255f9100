import { ref } from 'vue'

/** Whether the site's settings have been asked for and it is known who is logged in. */
export const hasLaunched = ref(false)
let finish = () => {}
/** Resolves when `hasLaunched` becomes true. Never rejects. */
export const launched = new Promise<void>(resolve => (finish = resolve))
export function markLaunched() {
  hasLaunched.value = true
  finish()
}
