import { ask } from '@/kit/dialogs'
import type { CommentDraft } from './draft'

/** The suggestion that was taken over last: it can be replaced without a question. */
let latest = ''

/** Puts a suggested text into a draft; what the member has written themselves only goes when they agree. */
export async function takeSuggestion(draft: CommentDraft, suggestion: string) {
  const own = draft.value.trim()
  if (own && own !== latest && !(await ask({ content: '用这条建议替换已写的内容？' }))) return
  draft.value = latest = suggestion
}
