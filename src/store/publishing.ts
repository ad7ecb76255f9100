import { ref, shallowRef } from 'vue'
import type { EditablePost, Numeric, SelectedForum, WritingKind } from '@/api/records'
import type { Id } from '@/api/reply'

const noReward = () => ({ list: [] as object[], score: '' as Numeric, name: '', id: '' as Id })

/** What pickers and other pages hand to the editors. */
export function usePublishing() {
  /** Where the next editor of a kind publishes. It takes the forum over when it opens. */
  const nextForum = ref<Partial<Record<WritingKind, Partial<SelectedForum>>>>({})
  /** The bounty of a question. */
  const selectedReward = ref(noReward())
  /** The post or draft that an editor goes on with. */
  const reEditMyPost = shallowRef<EditablePost>()
  /** Picked before the editor opened: local addresses. */
  const publishImages = ref<string[]>([])
  const publishVideo = shallowRef<{ tempFilePath: string; duration: number; size: number }>()
  /** A pulse that closes an open drafts box. */
  const closeDraft = ref(false)

  return {
    nextForum,
    selectedReward,
    reEditMyPost,
    publishImages,
    publishVideo,
    closeDraft,

    updateSelectedReward(reward: Partial<ReturnType<typeof noReward>>) {
      selectedReward.value = { ...noReward(), ...reward }
    },

    setDraftStatus(close: boolean) {
      closeDraft.value = close
      if (close) setTimeout(() => (closeDraft.value = false), 100)
    },

    forgetPublishing() {
      reEditMyPost.value = undefined
      nextForum.value = {}
      selectedReward.value = noReward()
    },
  }
}
