import { ref, watch } from 'vue'
import type { FollowedMember } from '@/api/members'
import { toast } from '@/kit/dialogs'
import { type ListSource, usePagedList } from '@/ui/lists/usePagedList'
import { noteFollows } from '@/ui/members/useFollow'

export type MemberSource = (page: number, word: string) => ReturnType<ListSource<FollowedMember>['load']>

/** A list of members, with a search among them. */
export function useMemberList(load: MemberSource) {
  /** The typed word. `shownWord` is the one whose members the list shows. */
  const word = ref('')
  const shownWord = ref('')
  const isSearching = ref(false)

  const list = usePagedList<FollowedMember>(
    { load: page => load(page, page === 1 ? word.value : shownWord.value) },
    ({ uid }) => uid,
  )
  noteFollows(() => list.items.value)

  /** The last word that was searched. After a failure the list stays, and the same word can be tried again. */
  let asked = ''
  async function search() {
    const wanted = word.value
    if (wanted === asked) return
    asked = wanted
    isSearching.value = true
    const came = await list.refresh()
    if (wanted !== word.value) return
    isSearching.value = false
    if (came) shownWord.value = wanted
    else {
      asked = shownWord.value
      toast(list.reason.value)
    }
  }
  watch(word, search)

  return { list, word, shownWord, isSearching, search }
}
