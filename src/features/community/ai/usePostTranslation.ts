/*
 * Translates a post's title and text for display in place of the original. Opening settles login
 * and language, then useAiTask runs the translation, which comes from the kept answers or is made
 * anew. The status decides whether the translation or the original is seen.
 */
import { computed, ref, shallowRef } from 'vue'
import { isArticle, postTitle } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { useAi } from '@/store/ai'
import { useStore } from '@/store/root'
import { type Language, translate } from './flows'
import { useKeptAnswers } from './keptAnswers'
import { getLanguage } from './languages'
import { translatePostHtml } from './postTranslation'
import { textForAi, versionOf } from './textOf'
import { useAiTask } from './useAiTask'

export type PostTranslation = ReturnType<typeof usePostTranslation>

/** A post in the reader's language. */
export function usePostTranslation(post: () => PostRecord) {
  const store = useStore()
  const ai = useAi()
  const { kept, keep } = useKeptAnswers()
  /** The panel of the translation is there: the reader has asked for one. */
  const isOpen = ref(false)
  const translation = shallowRef<{ title: string; content: string }>()

  async function translateAll(lang: Language) {
    const title = postTitle(post())
    const content = textForAi(post())
    // Other posts go out as one text with their title, in a single call that succeeds or fails as
    // a whole.
    if (!isArticle(post())) {
      const { res, title_result = '' } = await translate({ content, title, lang })
      return { title: title_result, content: [res].flat().join('\n'), whole: true }
    }
    // An empty title costs no call; its empty result is accepted further down.
    const [heading, body] = await Promise.all([
      title ? translate({ content: title, lang }) : { res: '' },
      translatePostHtml(content, lang),
    ])
    return { title: [heading.res].flat().join(' '), content: body.translationRes, whole: body.whole }
  }

  // Set by open just before the run, since useAiTask hands the task nothing but isCurrent.
  let lang: Language = ''
  async function translatePost(isCurrent: () => boolean) {
    // Taken before the call, so a late answer is kept under the version it was made of, not under
    // a newer one.
    const version = versionOf(post())
    const known = kept().ai_post_translation
    if (known?.lang === lang && known.version === version) return (translation.value = known)
    const { whole, ...made } = await translateAll(lang)
    // Only articles have a title that is translated by itself.
    if ((isArticle(post()) && postTitle(post()) && !made.title) || (textForAi(post()) && !made.content))
      throw new Error('The translation lacks a part')
    if (isCurrent()) translation.value = made
    // An article with some texts left untranslated is shown but not kept, so a later visit tries
    // them again.
    if (whole) keep({ ai_post_translation: { ...made, lang, version } })
  }
  const { status, run } = useAiTask(translatePost, () => versionOf(post()))

  return {
    isOffered: computed(() => [1, 6].includes(post().type) && ai.getAiPower('translation')),
    isOpen,
    status,
    /** The title and text to show in place of the post's own. */
    translated: computed(() => (status.value === 'success' ? translation.value : undefined)),

    // The panel opens first and stays open, with the status unchanged, when the reader doesn't log
    // in or choose a language.
    async open() {
      isOpen.value = true
      if (!(await store.checkLogin())) return
      const chosen = await getLanguage()
      if (!chosen) return
      lang = chosen
      await run()
    },

    // Only hides the translation; opening it again finds a whole one among the kept answers, if
    // the page keeps any.
    showOriginal: () => void (status.value = 'idle'),
  }
}
