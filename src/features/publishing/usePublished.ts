import { ref, watch } from 'vue'
import { storageCache } from '@/api/cache'
import { userDraftDel } from '@/api/com'
import { renewShownPost } from '@/features/post'
import { toAddress } from '@/kit/address'
import { emit } from '@/kit/events'
import { topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { setItem } from '@/kit/storage'
import { landOn } from '@/store/navigation'
import { useStore } from '@/store/root'
import { draftKinds } from './findArrived'
import type { OpenWriting } from './useWriting'

/** What to do once the back end has published a writing: it leaves the phone, and the member goes to where it stands. */
export function usePublished({ writing, drop }: OpenWriting) {
  const store = useStore()
  const page = usePage()

  /** Where the member goes on; should another page lie above by then, once they are back. */
  const next = ref('')
  watch([next, topPage], ([address, top]) => address && top === page && landOn(address))

  return function published(message: string) {
    const { id: edited, draft, kind, forum } = writing
    drop()
    storageCache.removeAllListCache()
    if (draft && Number(draft.status) === 3)
      userDraftDel({ id: draft.id, type: draftKinds[kind] }).catch(() => {})
    void store.updateUserInfo({ force: true })
    if (edited) void renewShownPost(edited)
    else emit('published', undefined)
    // The page that comes next tells it once more.
    setItem('postSendMessage', message)
    const { fid } = forum
    next.value = fid
      ? toAddress('/packageA/forum-detail/normal', { fid })
      : toAddress('/packageA/ucard/ucard', { forumType: kind })
    const { name, id = '' } = store.getAuthParam()
    if (name !== 'rztj6') return
    store.clearAuthCenterParams()
    next.value = toAddress('/packageC/renzheng/detail', { id })
  }
}
