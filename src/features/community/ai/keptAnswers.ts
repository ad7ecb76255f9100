import { inject, type InjectionKey } from 'vue'
import { keptUntilLogout } from '@/store/keptUntilLogout'
import type { Language } from './flows'

/** Provided by a page: the name of its entry in the cache, where the AI's answers about its post are kept. */
export const pageNameKey: InjectionKey<string> = Symbol('pageName')

export interface CommentTranslation {
  /** HTML. */
  content: string
  status: 'load' | 'show' | 'close' | 'error'
  lang: Language
}

interface AiAnswers {
  ai_comment_recommend: string[]
  ai_comment_recommend_time: number
  ai_abstract: string
  /** The version of the text that was summed up. */
  ai_abstract_of: string
  ai_post_translation: { title: string; content: string; lang: Language; version: string }
  ai_comment_list_translation: Record<string, CommentTranslation | undefined>
}

/** The AI's answers that the phone keeps for this page. Without a `pageNameKey` it keeps none. */
export function useKeptAnswers() {
  const name = inject(pageNameKey, undefined)
  const copy = name ? keptUntilLogout<Partial<AiAnswers>>(name) : undefined
  return {
    kept: () => copy?.get() ?? {},
    keep: (answers: Partial<AiAnswers>) => copy?.add(answers),
  }
}
