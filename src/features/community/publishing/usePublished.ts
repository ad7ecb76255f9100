import { shallowRef, watch } from 'vue'
import { storageCache } from '@/api/cache'
import { userDraftDel } from '@/api/com'
import { renewShownPost } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { emit } from '@/kit/events'
import { topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { setItem } from '@/kit/storage'
import { landOn } from '@/store/navigation'
import { useStore } from '@/store/root'
import { postKinds } from '@/ui/publishing/postKinds'
import type { OpenWriting } from './useWriting'

/** Takes the member on; should another page lie above by then, once they are back. */
export function useGoingOn() {
  const page = usePage()
  const next = shallowRef<() => unknown>()
  watch([next, topPage], ([step, top]) => {
    if (!step || top !== page) return
    next.value = undefined
    step()
  })
  return (step: () => unknown) => void (next.value = step)
}

/** What to do once the back end has published a writing: it leaves the phone, and the member goes to where it stands. */
export function usePublished({ writing, drop }: OpenWriting) {
  const store = useStore()
  const goOn = useGoingOn()

  return function published(message: string) {
    const { id: edited, draft, kind, forum } = writing
    drop()
    // "forward" shall not open the post as it was before.
    store.reEditMyPost = undefined
    storageCache.removeAllListCache()
    if (draft && Number(draft.status) === 3)
      userDraftDel({ id: draft.id, type: postKinds[kind].list }).catch(() => {})
    void store.updateUserInfo({ force: true })
    if (edited) void renewShownPost(edited)
    else emit('published', undefined)
    // The page that comes next tells it once more.
    setItem('postSendMessage', message)
    const { fid } = forum
    const place = fid
      ? toAddress('/packageA/forum-detail/normal', { fid })
      : toAddress('/packageA/ucard/ucard', { forumType: kind })
    goOn(async () => (await store.returnToCertification('rztj6')) || landOn(place))
  }
}
