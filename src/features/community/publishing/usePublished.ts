import { userDraftDel } from '@/api/publishing'
import { forgetLists } from '@/api/wipes'
import { renewShownPost } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { emit } from '@/store/events'
import { handOver } from '@/store/opened'
import { useStore } from '@/store/root'
import { backOrHome, landOn } from '@/store/wayfinding'
import { postKinds } from '@/ui/publishing/postKinds'
import { useGoingOn } from '@/ui/useGoingOn'
import { writingNamed, type OpenWriting } from './useWriting'

/** Ends a writing that was published: the phone forgets it, and all lists are renewed. */
function settle({ writing, drop }: Pick<OpenWriting, 'writing' | 'drop'>) {
  const store = useStore()
  const { id: edited, draft, kind } = writing
  drop()
  // "Forward" must not open the old version of the post.
  handOver('edited post')
  forgetLists()
  if (draft && Number(draft.status) === 3) void userDraftDel({ id: draft.id, type: postKinds[kind].list })
  void store.updateUserInfo({ force: true })
  if (edited) void renewShownPost(edited)
  else emit('published')
}

/** Ends a question that is published now that its bounty is paid. Its editor may have gone by then. */
export function bountyPaid(name: string) {
  const kept = writingNamed(name)
  if (kept) settle(kept)
}

/** What to do after a writing was published: it leads the member to the page that shows it. */
export function usePublished(opened: OpenWriting) {
  const store = useStore()
  const goOn = useGoingOn()

  return function published(message: string) {
    const { kind, forum, isOthers } = opened.writing
    settle(opened)
    const { fid } = forum
    // A corrected post without a forum shows on no page of this member's: they go back to where they have found it.
    if (isOthers && !fid) return goOn(backOrHome)
    // The next page shows this message once more.
    handOver('postSendMessage', message)
    const place = fid
      ? toAddress('/packageA/forum-detail/normal', { fid })
      : toAddress('/packageA/ucard/ucard', { forumType: kind })
    goOn(async () => (await store.returnToCertification('rztj6')) || landOn(place))
  }
}
