import { userDraftDel } from '@/api/posts'
import { storageCache } from '@/api/storageCache'
import { renewShownPost } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { emit } from '@/store/events'
import { handOver } from '@/store/opened'
import { useStore } from '@/store/root'
import { landOn } from '@/store/wayfinding'
import { postKinds } from '@/ui/publishing/postKinds'
import { useGoingOn } from '@/ui/useGoingOn'
import { keptWriting, type OpenWriting } from './useWriting'

/** The back end has published a writing: it leaves the phone, and every list hears of it. */
function settle({ writing, drop }: Pick<OpenWriting, 'writing' | 'drop'>) {
  const store = useStore()
  const { id: edited, draft, kind } = writing
  drop()
  // "forward" shall not open the post as it was before.
  handOver('edited post')
  storageCache.removeAllListCache()
  if (draft && Number(draft.status) === 3) void userDraftDel({ id: draft.id, type: postKinds[kind].list })
  void store.updateUserInfo({ force: true })
  if (edited) void renewShownPost(edited)
  else emit('published', undefined)
}

/** A question is out once its bounty is paid; by then its editor may be gone. */
export function bountyPaid(name: string) {
  const kept = keptWriting(name)
  if (kept) settle(kept)
}

/** What to do once the back end has published a writing: the member goes to where it stands. */
export function usePublished(opened: OpenWriting) {
  const store = useStore()
  const goOn = useGoingOn()

  return function published(message: string) {
    const { kind, forum } = opened.writing
    settle(opened)
    // The page that comes next tells it once more.
    handOver('postSendMessage', message)
    const { fid } = forum
    const place = fid
      ? toAddress('/packageA/forum-detail/normal', { fid })
      : toAddress('/packageA/ucard/ucard', { forumType: kind })
    goOn(async () => (await store.returnToCertification('rztj6')) || landOn(place))
  }
}
