import { toAddress } from '@/kit/address'
import { exposePage } from '@/kit/page'
import { push } from '@/kit/navigation'
import { useStore } from '@/store/root'
import type { Mentions } from './draft'

/** What a page offers to the pickers of members and departments that open above it. */
export interface MentionHost {
  setMentions: (chosen: Mentions) => void
}

/** Lets the member pick whom a text mentions. The picker opens as a page of its own and answers to this one. */
export function useMentions(draft: () => Mentions) {
  const store = useStore()
  exposePage({
    setMentions: ({ at_user, at_department }) => void Object.assign(draft(), { at_user, at_department }),
  } satisfies MentionHost)

  return () => {
    const { at_user, at_department } = draft()
    const chosen = {
      comment: 1,
      user: JSON.stringify(at_user),
      department: JSON.stringify(at_department),
    }
    // Members of an organisation can mention its departments, too.
    const page = Number(store.userInfo.is_show_dep)
      ? toAddress('/packageE/publish/area-select', { type: 2, ...chosen })
      : toAddress('/packageE/publish/user-select', chosen)
    return push(page)
  }
}
