import { ref, watch } from 'vue'
import type { FollowedMember } from '@/api/members'
import { toast } from '@/kit/dialogs'
import { type ListSource, usePagedList } from '@/ui/lists/usePagedList'
import { noteFollows } from '@/ui/members/useFollow'

export type MemberSource = (page: number, word: string) => ReturnType<ListSource<FollowedMember>['load']>

/** A list of members, with a search among them. The phone keeps those of a list that has a name. */
export function useMemberList(load: MemberSource, { kept }: { kept?: string } = {}) {
  /** The typed word. `shownWord` is the one whose members the list shows. */
  const word = ref('')
  const shownWord = ref('')
  const isSearching = ref(false)

  const list = usePagedList<FollowedMember>(
    {
      kept,
      async load(page) {
        if (page > 1) return load(page, shownWord.value)
        const wanted = word.value
        const answer = await load(page, wanted)
        if ('items' in answer && wanted === word.value) shownWord.value = wanted
        return answer
      },
    },
    ({ uid }) => uid,
  )
  noteFollows(() => list.items.value)

  watch(word, async wanted => {
    isSearching.value = true
    const came = await list.refresh()
    if (wanted !== word.value) return
    isSearching.value = false
    // The list stays as it was.
    if (!came) toast(list.reason.value)
  })

  return { list, word, shownWord, isSearching }
}
