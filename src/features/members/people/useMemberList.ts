import { ref, watch } from 'vue'
import type { Id } from '@/api/reply'
import type { FollowedMember } from '@/api/members'
import { toast } from '@/kit/dialogs'
import { usePagedList } from '@/ui/lists/usePagedList'
import { noteFollows } from '@/ui/members/useFollow'

export interface ListedMember extends FollowedMember {
  id: Id
}

export const listed = (member: FollowedMember): ListedMember => ({ ...member, id: member.uid })

export type MemberSource = (
  page: number,
  word: string,
) => ReturnType<Parameters<typeof usePagedList<FollowedMember>>[0]['load']>

/** Members, of whom a word may leave only some. */
export function useMemberList(load: MemberSource) {
  /** What the member searches for, and what the list shows. */
  const word = ref('')
  const shownWord = ref('')
  const isSearching = ref(false)

  const list = usePagedList<ListedMember>({
    key: ({ id }) => id,
    async load(page) {
      const answer = await load(page, page === 1 ? word.value : shownWord.value)
      return answer && 'items' in answer ? { ...answer, items: answer.items.map(listed) } : answer
    },
  })
  noteFollows(() => list.items.value)

  /** A search that fails leaves the list as it was; the same word may be tried again. */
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
