import { ref, watch } from 'vue'
import { toast } from '@/kit/dialogs'
import { useAi } from '@/store/ai'

export type AiStatus = 'idle' | 'loading' | 'success' | 'error'

/**
 * A task for the AI, which runs once at a time, and its status. The status begins anew when the source of the task,
 * `madeOf`, changes; what is still made of the old one is no longer current.
 */
export function useAiTask(
  task: (isCurrent: () => boolean) => Promise<unknown>,
  madeOf: () => unknown = () => {},
) {
  const status = ref<AiStatus>('idle')
  let turn = 0
  watch(madeOf, () => {
    turn++
    status.value = 'idle'
  })

  async function run() {
    if (status.value === 'loading') return
    const mine = ++turn
    const isCurrent = () => mine === turn
    status.value = 'loading'
    try {
      await task(isCurrent)
      if (isCurrent()) status.value = 'success'
    } catch (error) {
      console.error(error)
      if (isCurrent()) status.value = 'error'
    }
  }

  return {
    status,
    run,

    /** For members who want another answer: they may ask only so often for each `kind`. */
    async runAgain(kind: string) {
      if (status.value === 'loading') return
      const ai = useAi()
      const allowed = ai.getUseAiPower(kind)
      if (allowed !== true) return toast(allowed)
      await run()
      if (status.value === 'success') ai.updateUseAiPower(kind)
    },
  }
}
