import { ref, watch } from 'vue'

export type AiStatus = 'idle' | 'loading' | 'success' | 'error'

/**
 * Something that the AI does for the member, one at a time, and how it went. It has to be done again when what
 * it was `madeOf` changes.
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
