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

  /** Whether the next code may be asked for. Members hear how long they have to wait. */
  function mayAsk() {
    if (secondsLeft.value !== undefined) toast(`请${secondsLeft.value}s后再试`)
    return !sending.value && secondsLeft.value === undefined
  }

  /** True when a code is on its way. */
  async function send(ask: () => Promise<Reply>) {
    if (!mayAsk()) return false
    sending.value = true
    const typed = proof?.code
    const reply = await ask().finally(() => (sending.value = false))
    const sent = isOk(reply)
    toast(sent ? infoOf(reply) : reasonOf(reply))
    if (sent) start()
    // The message may have been faster than the answer, and its code be typed already.
    if (sent && proof && proof.code === typed) proof.code = ''
    return sent
  }

  return reactive({ secondsLeft, sending, mayAsk, send, start })
}

export type CodeRequest = ReturnType<typeof useCodeRequest>
