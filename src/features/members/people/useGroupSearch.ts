import { ref, shallowRef } from 'vue'
import { isOk, noReply, reasonOf } from '@/api/reply'
import { type MemberGroup, searchUserGroup } from '@/api/members'
import { toast } from '@/kit/dialogs'
import { keepInQuery, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

type GroupKind = 'company' | 'school'
interface Search {
  keyword: string
  type: GroupKind
}

const row = 12

/** Searches companies or schools and their members. When a search fails, the last result stays. */
export function useGroupSearch() {
  const page = usePage()
  const kind = ref<GroupKind>(page.query.kind === 'school' ? 'school' : 'company')
  const wanted = shallowRef<Search>()
  /** The search whose result the list shows. */
  const found = shallowRef<Search>()

  const list = usePagedList<MemberGroup>({
    async load(part) {
      const search = part === 1 ? wanted.value : found.value
      if (!search) return noReply('')
      const reply = await searchUserGroup({ ...search, page: part, row })
      if (!isOk(reply) && page === topPage.value) toast(reasonOf(reply))
      if (!isOk(reply)) return reply
      if (search === wanted.value) found.value = search
      return fullPages(reply, row)
    },
  })

  function search(text: string) {
    const keyword = text.trim()
    if (!keyword) return toast('请输入搜索内容')
    wanted.value = { keyword, type: kind.value }
    keepInQuery(page, 'keyword', keyword)
    keepInQuery(page, 'kind', kind.value)
    void list.refresh()
  }
  // After a reload the search is in the address.
  if (page.query.keyword) search(page.query.keyword)

  return { kind, wanted, found, list, search }
}
