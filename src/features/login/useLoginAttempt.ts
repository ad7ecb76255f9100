import { ref } from 'vue'
import type { LoginResult } from '@/api/records'
import type { Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { loginOf, noAnswer, reasonOf } from './loginReply'
import { typed } from './typed'

/** One login at a time, until the next page is there: a second tap would only spend the code again. */
export function useLoginAttempt() {
  const store = useStore()
  const busy = ref(false)

  /** `send` gives the answer that holds the login, or nothing when the member goes on elsewhere. */
  async function attempt(send: () => Promise<Reply | undefined>) {
    if (busy.value) return
    busy.value = true
    try {
      const reply = await send()
      const login = reply && loginOf(reply)
      if (login) await enter(login)
      else if (reply) toast(reasonOf(reply))
    } catch {
      toast(noAnswer)
    } finally {
      busy.value = false
    }
  }

  async function enter(login: LoginResult) {
    if (login.info) toast(login.info)
    // As long as the toast stands.
    await new Promise(resolve => setTimeout(resolve, 1500))
    Object.assign(typed, { account: '', code: '' })
    await store.loginAction(login)
    store.getMessage({ force: true }).catch(() => {})
  }

  return { busy, attempt }
}
