import { defineStore } from 'pinia'
import { reactive, toRefs, watch } from 'vue'
import { isOn } from '@/api/reply'
import { onChangedElsewhere, phoneItem } from '@/kit/storage'

type Right = 'reply_suggestions' | 'picture' | 'translation' | 'tag' | 'title' | 'long_text'

interface AiState {
  /** "Chinese" or "English"; empty until the member has chosen. */
  translateSource: string
  /** The first translation asks for the language. */
  isFirstTranslate: boolean
  /** Editors suggest a forum and a topic. */
  tabRecommend: boolean
  ai_power: Partial<Record<Right, unknown>>
  /** Moments of the last hour's requests, by kind. */
  use_ai_power: Record<string, { lastTimestamp: number; callHistory: number[] } | undefined>
}

const kept = phoneItem<Partial<AiState>>('ai')
const hour = 3_600_000

/** What the member may ask of the AI, how often, and in which language. Survives a restart. */
export const useAi = defineStore('ai', () => {
  const state = reactive<AiState>({
    translateSource: '',
    isFirstTranslate: true,
    tabRecommend: true,
    ai_power: {},
    use_ai_power: {},
    ...kept.get(),
  })
  const save = () => kept.set(state)
  watch(state, save)
  // Otherwise this window would write over what is set in another one.
  onChangedElsewhere(
    key => key === kept.name,
    () => Object.assign(state, kept.get()),
  )

  return {
    ...toRefs(state),
    save,

    getAiPower: (right: Right) => isOn(state.ai_power[right]),

    /** `true`, or what to tell the member who asks too often. */
    getUseAiPower(kind: string): true | string {
      const calls = state.use_ai_power[kind]
      if (!calls) return true
      const now = Date.now()
      const tooMany = calls.callHistory.filter(time => time > now - hour).length >= 10
      return now - calls.lastTimestamp < 3000 || tooMany ? '操作过于频繁，请稍后重试' : true
    },

    updateUseAiPower(kind: string) {
      const now = Date.now()
      const earlier = state.use_ai_power[kind]?.callHistory.filter(time => time > now - hour) ?? []
      state.use_ai_power[kind] = { lastTimestamp: now, callHistory: [...earlier, now] }
    },
  }
})
