import { inject, type InjectionKey } from 'vue'
import type { Numeric } from '@/api/records'
import { useCache } from '@/store/cache'
import type { Language } from './flows'

/** Provided by a page: the name of its entry in the cache, where the AI's answers about its post are kept. */
export const pageNameKey: InjectionKey<string> = Symbol('pageName')

export interface CommentTranslation {
  /** HTML. */
  content: string
  status: 'load' | 'show' | 'close' | 'error'
  lang: Language
}

interface Answers {
  ai_comment_recommend: string[]
  ai_comment_recommend_time: number
  ai_abstract: string
  /** The post's `update_time` when it was summed up. */
  ai_abstract_time: Numeric | undefined
  ai_post_translation: { title: string; content: string; lang: Language; update_time: Numeric | undefined }
  ai_comment_list_translation: Record<string, CommentTranslation | undefined>
}

/** Pages that name no entry keep nothing. */
export function useKeptAnswers() {
  const cache = useCache()
  const name = inject(pageNameKey, '')
  return {
    kept: () => (name && cache.get<Partial<Answers>>(name)) || {},
    keep: <Key extends keyof Answers>(key: Key, value: Answers[Key]) => cache.set({ name, key, value }),
  }
}
