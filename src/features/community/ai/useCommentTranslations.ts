/*
 * Translates single comments on request and holds one reactive entry for each comment id. An entry
 * goes from load to show or error, and finished ones are kept so that a later visit starts with
 * them.
 */
import { reactive } from 'vue'
import type { CommentRecord } from '@/api/records'
import { toast } from '@/kit/dialogs'
import { translate } from './flows'
import { type CommentTranslation, useKeptAnswers } from './keptAnswers'
import { getLanguage } from './languages'

export type CommentTranslations = ReturnType<typeof useCommentTranslations>

type Entries = Record<string, CommentTranslation | undefined>

/** Leaves out translations that were under way when the page was left: they never come. */
const finished = (entries: Entries): Entries =>
  Object.fromEntries(Object.entries(entries).filter(([, entry]) => /show|close/.test(entry?.status ?? '')))

/** Comments in the reader's language. */
export function useCommentTranslations() {
  const { kept, keep } = useKeptAnswers()
  const entries = reactive(finished(kept().ai_comment_list_translation ?? {}))

  return {
    /** The translations by the comment's id. */
    entries,

    async translate({ id, content = '' }: CommentRecord) {
      const lang = await getLanguage()
      // Read after the wait for the language, because another tap may have begun this translation
      // meanwhile.
      const known = entries[id]
      if (!lang || known?.status === 'load') return
      if (known?.lang === lang && known.status !== 'error') return void (known.status = 'show')

      entries[id] = { content: '', status: 'load', lang }
      // This calls the imported flow, not the method around it: a method's name isn't in scope in
      // its own body.
      const { res } = await translate({ content, lang }).catch(() => ({ res: undefined }))
      // A failed call leaves res undefined, which joins to an empty text and so becomes an error;
      // a list becomes one line per item.
      const translated = [res].flat().join('\n')
      entries[id] = { content: translated, status: translated ? 'show' : 'error', lang }
      if (translated) keep({ ai_comment_list_translation: finished(entries) })
      else toast('翻译失败，请重试！')
    },
  }
}
