import { ref, shallowRef } from 'vue'
import type { EditablePost, SelectedForum, WritingKind } from '@/api/records'
import type { Id } from '@/api/reply'
import { setItem } from '@/kit/storage'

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

    /** Says where the next editor publishes; what is left of a way that led to no editor is forgotten. */
    handToEditor(forums: typeof nextForum.value = {}, topic?: { id: Id; name: string }) {
      nextForum.value = forums
      setItem('selectedTopic', topic)
    },

    forgetPublishing() {
      reEditMyPost.value = undefined
      nextForum.value = {}
    },
  }
}
