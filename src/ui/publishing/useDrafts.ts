import { toast } from '@/kit/dialogs'
import { reactive, ref } from 'vue'
import { answered } from '@/api/api'
import { type DraftKind, userDraftDel, userDraftDetail } from '@/api/com'
import { deleteQuestionnaire } from '@/api/questionnaires'
import type { Numeric } from '@/api/records'
import { infoOf, isOk, isOn } from '@/api/reply'
import { type DraftRecord, getDraftList } from '@/api/user'
import { useStore } from '@/store/root'
import { usePagedList } from '@/ui/lists/usePagedList'

const draftsOf = (type: DraftKind) =>
  usePagedList<DraftRecord>({
    async load(page) {
      const reply = await getDraftList({ page, type })
      return isOk(reply) ? { items: reply.data, end: reply.data.length < 10 } : undefined
    },
    key: ({ id }) => id,
  })

/** The member's drafts by kind; each kind is loaded when it is first looked at. */
export function useDrafts() {
  const store = useStore()
  const lists = reactive({
    post: draftsOf('post'),
    weibo: draftsOf('weibo'),
    video: draftsOf('video'),
    question: draftsOf('question'),
    answer: draftsOf('answer'),
  })
  const kind = ref<DraftKind>('post')

  return {
    lists,
    kind,

    async deleteDraft({ id }: DraftRecord) {
      const type = kind.value
      const isQuestionnaire = type === 'question'
      const reply = await answered(isQuestionnaire ? deleteQuestionnaire({ id }) : userDraftDel({ id, type }))
      toast(infoOf(reply))
      if (!isOk(reply)) return false
      lists[type].items = lists[type].items.filter(draft => draft.id !== id)
      void store.updateUserInfo({ force: true })
      return true
    },

    /** Hands the draft to its editor and gives the editor's address; nothing when it can't be opened here. */
    async editorFor({ id, from }: DraftRecord) {
      if (from === 'pc') return toast('当前内容仅支持在PC端编辑')
      const reply = await answered(userDraftDetail({ id, type: kind.value }))
      if (!isOk(reply)) return toast(infoOf(reply) || '网络繁忙')
      store.reEditMyPost = reply.data
      return `${editorOf(reply.data)}?draft=2&id=${id}`
    },
  }
}

/** The editor that a post was written in. */
export function editorOf({ type, is_weibo }: { type: Numeric; is_weibo?: Numeric }) {
  const editors: Record<number, string> = {
    1: isOn(is_weibo) ? 'weibo' : 'publish',
    6: 'video',
    11: 'questionnaire/questionnaire',
    12: 'quiz',
  }
  return `/packageE/publish/${editors[Number(type)] ?? 'publish'}`
}
