import { computed, reactive, ref } from 'vue'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import {
  type DraftKind,
  type DraftRecord,
  getDraftList,
  userDraftDel,
  userDraftDetail,
} from '@/api/publishing'
import { deleteQuestionnaire } from '@/api/questionnaires'
import { isOk, isRefusal, reasonOf, wordsOf } from '@/api/reply'
import { handOver } from '@/store/opened'
import { useStore } from '@/store/root'
import { orDone } from '@/ui/orDone'
import { withSpinner } from '@/ui/withSpinner'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'
import { editorOf, writingKindOf, kindOfPost, postKinds, writingKinds } from './postKinds'

const draftsOf = (type: DraftKind) =>
  reactive(usePagedList<DraftRecord>({ load: async page => fullPages(await getDraftList({ page, type })) }))

/** The member's drafts by kind; each kind is loaded when it is first looked at. */
export function useDrafts() {
  const store = useStore()
  const kind = ref<DraftKind>('post')
  const lists: Partial<Record<DraftKind, ReturnType<typeof draftsOf>>> = {}
  const listOf = (kind: DraftKind) => (lists[kind] ??= draftsOf(kind))

  return {
    kind,
    list: computed(() => listOf(kind.value)),

    async deleteDraft({ id }: DraftRecord) {
      const type = kind.value
      const isQuestionnaire = type === 'question'
      const deletion = isQuestionnaire ? deleteQuestionnaire({ id }) : userDraftDel({ id, type })
      const isGone = async () => isRefusal(await userDraftDetail({ id, type }))
      const reply = await withSpinner(orDone(deletion, isGone, '删除成功'))
      toast(wordsOf(reply))
      if (!isOk(reply)) return false
      listOf(type).remove([id])
      void store.updateUserInfo({ force: true })
      return true
    },

    /** Hands the draft to its editor and gives the editor's address; nothing when it can't be opened here. */
    async editorFor({ id, from }: DraftRecord) {
      if (from === 'pc') return toast('当前内容仅支持在PC端编辑')
      const reply = await withSpinner(userDraftDetail({ id, type: kind.value }))
      if (!isOk(reply)) return toast(reasonOf(reply))
      const { type } = reply.data
      // A draft may not say what it is.
      const written =
        kind.value === 'question' || type === undefined
          ? writingKinds.find(one => postKinds[one].list === kind.value)
          : writingKindOf(type) && kindOfPost(reply.data)
      if (!written) return toast('当前内容仅支持在PC端编辑')
      handOver('edited post', reply.data)
      return toAddress(editorOf(written), { draft: 2, id })
    },
  }
}
