import { ref, shallowRef } from 'vue'
import type { EditablePost, GoodsRecord, Numeric, SelectedForum, WritingKind } from '@/api/records'
import type { Id } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useInit } from './init'

const noReward = () => ({ list: [] as object[], score: '' as Numeric, name: '', id: '' as Id })

/** `postType` 7: picked for a short post. */
type Picked = GoodsRecord & { postType?: number }

/** What pickers and other pages hand to the editors. */
export function usePublishing() {
  /** Where the next editor of a kind publishes. It takes the forum over when it opens. */
  const nextForum = ref<Partial<Record<WritingKind, Partial<SelectedForum>>>>({})
  /** The bounty of a question. */
  const selectedReward = ref(noReward())
  /** The post or draft that an editor goes on with. */
  const reEditMyPost = shallowRef<EditablePost>()
  const shareGoodsList = ref<Picked[]>([])
  const shareGoodsListBook = ref<Picked[]>([])
  /** Picked before the editor opened: local addresses. */
  const publishImages = ref<string[]>([])
  const publishVideo = shallowRef<{ tempFilePath: string; duration: number; size: number }>()
  /** A pulse that closes an open drafts box. */
  const closeDraft = ref(false)

  const clearShareGoodsList = () => {
    shareGoodsList.value = []
    shareGoodsListBook.value = []
  }

  return {
    nextForum,
    selectedReward,
    reEditMyPost,
    shareGoodsList,
    shareGoodsListBook,
    publishImages,
    publishVideo,
    closeDraft,
    clearShareGoodsList,

    updateSelectedReward(reward: Partial<ReturnType<typeof noReward>>) {
      selectedReward.value = { ...noReward(), ...reward }
    },

    updateShareGoodsList(picked: Picked[] | Picked) {
      shareGoodsList.value = pick(shareGoodsList.value, picked)
    },
    updateShareGoodsListBook(picked: Picked[] | Picked) {
      shareGoodsListBook.value = pick(shareGoodsListBook.value, picked)
    },

    setDraftStatus(close: boolean) {
      closeDraft.value = close
      if (close) setTimeout(() => (closeDraft.value = false), 100)
    },

    forgetPublishing() {
      reEditMyPost.value = undefined
      nextForum.value = {}
      selectedReward.value = noReward()
      clearShareGoodsList()
    },
  }
}

/** A list takes the place of the picked goods; a single one is added, or taken off when it was picked before. */
function pick(list: Picked[], picked: Picked[] | Picked) {
  if (Array.isArray(picked)) return picked
  const others = list.filter(({ id }) => id !== picked.id)
  if (others.length < list.length) return others
  const { weibo_store_limit, forum_product_limit } = useInit().config
  const limit = picked.postType === 7 ? weibo_store_limit : forum_product_limit
  if (list.length < Number(limit)) return [...list, picked]
  toast(`最多添加${limit}个商品~`)
  return list
}
