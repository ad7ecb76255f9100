import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { useStore } from '@/store/root'
import type { CommentDraft } from './draft'

/** Lets the member pick whom a comment mentions, on a page of its own that changes the same draft. */
export function useMentions(draft: () => CommentDraft) {
  const store = useStore()
  return () => {
    // Members of an organisation can mention its departments, too.
    const picker = Number(store.userInfo.is_show_dep) ? 'area-select' : 'user-select'
    return push(toAddress(`/packageE/publish/${picker}`, { type: 2, comment: draft().name }))
  }
}
