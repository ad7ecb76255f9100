import { ref, watch } from 'vue'
import type { Id } from '@/api/reply'
import type { CommentDraft } from '@/features/writing'
import { useCache } from '@/store/cache'

const entry = 'comment-drafts'

/** One draft for each thing that can be answered. It outlives the page and the app, until it is sent. */
export function useCommentDraft(source: string) {
  const cache = useCache()
  const drafts = new Map<string, CommentDraft>()
  const draft = ref<CommentDraft>()
  let key = ''

  const keep = (value?: CommentDraft) => cache.set({ name: entry, key, value })
  watch(draft, written => written && keep({ ...written }), { deep: true })

  function restore(): Partial<CommentDraft> {
    const kept = cache.get<Record<string, CommentDraft | undefined>>(entry)?.[key]
    // Of a picture that was still on its way there is nothing left.
    return kept ? { ...kept, imgList: kept.imgList.filter(({ src }) => src) } : {}
  }

  return {
    /** Nothing while no draft is open. */
    draft,

    /** Takes up the draft of an answer to a comment, or to the post or activity itself. */
    open(comment: Id | undefined, nameLess: boolean) {
      key = `${source}-${comment ?? 0}`
      const empty = { value: '', nameLess, imgList: [], at_user: [], at_department: [] }
      draft.value = drafts.get(key) ?? { ...empty, ...restore() }
      drafts.set(key, draft.value)
    },

    close: () => (draft.value = undefined),

    drop() {
      draft.value = undefined
      drafts.delete(key)
      keep()
    },
  }
}
