import { shallowRef } from 'vue'
import { isArticle, postTitle } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { suggestComments } from './flows'
import { useKeptAnswers } from './keptAnswers'
import { extractTexts } from './postTranslation'
import { textForAi } from './textOf'
import { useAiTask } from './useAiTask'

export type AiSuggestions = ReturnType<typeof useAiSuggestions>

const halfHour = 1_800_000

/** What members can say about a post, or in answer to a comment on it. */
export function useAiSuggestions(
  /** Names the limit on how often members can ask for new texts. */
  kind: 'ai_comment_recommend' | 'ai_reply_recommend',
  post: () => Partial<PostRecord>,
  answered?: string,
) {
  const { kept, keep } = useKeptAnswers()
  const list = shallowRef<string[]>([])

  function subject() {
    if (answered !== undefined) return { content: answered }
    const text = textForAi(post())
    const texts = isArticle(post()) ? extractTexts(text).extractedContent : []
    return { title: postTitle(post()), content: texts.length ? JSON.stringify(texts) : text }
  }

  const { status, run, runAgain } = useAiTask(async () => {
    list.value = await suggestComments(subject())
    if (answered !== undefined) return
    keep({ ai_comment_recommend: list.value, ai_comment_recommend_time: Date.now() })
  })

  return {
    list,
    status,

    /** Shows suggestions: those of the last half hour, or new ones. */
    async suggest() {
      if (status.value !== 'idle') return
      const { ai_comment_recommend: known, ai_comment_recommend_time: time = Date.now() } = kept()
      if (answered !== undefined || !known?.length || Date.now() - time > halfHour) return run()
      list.value = known
      status.value = 'success'
    },

    /** Replaces the suggestions when the member wants other ones. */
    suggestOthers: () => runAgain(kind),
  }
}
