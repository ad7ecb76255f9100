import { ref, shallowRef } from 'vue'
import { type ForumSection, forumSend } from '@/api/com'
import type { GoodsRecord, Numeric, PostRecord, SelectedForum } from '@/api/records'
import { type Id, isOk } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useInit } from './init'

const noForum = (): SelectedForum => ({ fid: '', fname: '', tid: '', tname: '' })
const noReward = () => ({ list: [] as object[], score: '' as Numeric, name: '', id: '' as Id })

const forumOf = ({ fid = '', fname = '', tid = '', tname = '', logo = '' }: Partial<SelectedForum>) => ({
  fid,
  fname,
  tid,
  tname,
  logo,
})

/** `postType` 7: picked for a short post. */
type Picked = GoodsRecord & { postType?: number }

/** What pickers and other pages hand to the editors. */
export function usePublishing() {
  /** Chosen for a post, for a short post or question, and for a video. */
  const selectedForum = ref(noForum())
  const selectedForum2 = ref(noForum())
  const selectedForum6 = ref(noForum())
  /** The bounty of a question. */
  const selectedReward = ref(noReward())
  /** The post or draft that an editor goes on with. */
  const reEditMyPost = shallowRef<PostRecord>()
  const shareGoodsList = ref<Picked[]>([])
  const shareGoodsListBook = ref<Picked[]>([])
  /** Picked before the editor opened: local addresses. */
  const publishImages = ref<string[]>([])
  const publishVideo = shallowRef<{ tempFilePath: string; duration: number; size: number }>()
  /** Forums that the member may publish in. */
  const sectionList = shallowRef<ForumSection[]>([])
  /** A pulse that closes an open drafts box. */
  const closeDraft = ref(false)

  const clearShareGoodsList = () => {
    shareGoodsList.value = []
    shareGoodsListBook.value = []
  }

  return {
    selectedForum,
    selectedForum2,
    selectedForum6,
    selectedReward,
    reEditMyPost,
    shareGoodsList,
    shareGoodsListBook,
    publishImages,
    publishVideo,
    sectionList,
    closeDraft,
    clearShareGoodsList,

    updateSelectedForum: (forum: Partial<SelectedForum>) => void (selectedForum.value = forumOf(forum)),
    updateSelectedForum2: (forum: Partial<SelectedForum>) => void (selectedForum2.value = forumOf(forum)),
    updateSelectedForum6: (forum: Partial<SelectedForum>) => void (selectedForum6.value = forumOf(forum)),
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

    async getAllSectionList() {
      const reply = await forumSend().catch(() => undefined)
      if (!reply) toast('网络繁忙，请稍候重试')
      else if (isOk(reply)) sectionList.value = reply.data.list
    },

    forgetPublishing() {
      reEditMyPost.value = undefined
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
