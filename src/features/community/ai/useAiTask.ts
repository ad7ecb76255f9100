import { ref, watch } from 'vue'

export type AiStatus = 'idle' | 'loading' | 'success' | 'error'

/**
 * A task for the AI, which runs once at a time, and its status. The status begins anew when the source of the task,
 * `madeOf`, changes.
 */
export function useAiTask(task: () => Promise<unknown>, madeOf: () => unknown = () => {}) {
  const status = ref<AiStatus>('idle')
  watch(madeOf, () => (status.value = 'idle'))
  return {
    status,
    async run() {
      if (status.value === 'loading') return
      status.value = 'loading'
      try {
        await task()
        status.value = 'success'
      } catch (error) {
        console.error(error)
        status.value = 'error'
      }
    },
  }
}
