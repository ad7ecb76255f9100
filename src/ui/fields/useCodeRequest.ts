import { reactive, ref, toRef } from 'vue'
import { infoOf, isOk, reasonOf, type Reply } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useCountdown } from './useCountdown'

/**
 * Codes by SMS and e-mail: one at a time, and the next after a minute. `<CodeButton :request>` shows it. `proof` holds
 * the typed code, which a new one empties, and when the next may be asked for, in ms.
 */
export function useCodeRequest(proof?: { code: string; waitEnd: number }) {
  const { secondsLeft, start } = useCountdown(proof && toRef(proof, 'waitEnd'))
  const sending = ref(false)

  /** True when a code is on its way. */
  async function send(ask: () => Promise<Reply>) {
    if (sending.value || secondsLeft.value !== undefined) return false
    sending.value = true
    const reply = await ask()
    sending.value = false
    const sent = isOk(reply)
    toast(sent ? infoOf(reply) : reasonOf(reply))
    if (sent) start()
    if (sent && proof) proof.code = ''
    return sent
  }

  return reactive({ secondsLeft, sending, send, start })
}

export type CodeRequest = ReturnType<typeof useCodeRequest>
