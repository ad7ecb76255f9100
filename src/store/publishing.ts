import { ref, shallowRef } from 'vue'
import type { EditablePost, SelectedForum, WritingKind } from '@/api/records'

/** What pickers and other pages hand to the editors. */
export function usePublishing() {
  /** Where the next editor of a kind publishes. It takes the forum over when it opens. */
  const nextForum = ref<Partial<Record<WritingKind, Partial<SelectedForum>>>>({})
  /** The post or draft that an editor goes on with. */
  const reEditMyPost = shallowRef<EditablePost>()
  /** Picked before the editor opened: local addresses. */
  const publishImages = ref<string[]>([])
  const publishVideo = shallowRef<{ tempFilePath: string; duration: number; size: number }>()
  /** A pulse that closes an open drafts box. */
  const closeDraft = ref(false)

  return {
    nextForum,
    reEditMyPost,
    publishImages,
    publishVideo,
    closeDraft,

    setDraftStatus(close: boolean) {
      closeDraft.value = close
      if (close) setTimeout(() => (closeDraft.value = false), 100)
    },

    forgetPublishing() {
      reEditMyPost.value = undefined
      nextForum.value = {}
    },
  }
}
