import { isOk, type Id, type Reply } from '@/api/reply'
import { usePageContext } from '@/kit/page'
import { watchMember } from '@/store/member'
import { getPageCache, setPageCache } from '@/store/pageCache'
import { usePagedList } from '@/ui/lists/usePagedList'

interface Source<Item, Told> {
  /** Names the copy of the first page, which the next opening shows at once. */
  name: string
  load: (page: number) => Promise<Reply<Told[]>>
  toItems: (told: Told[], page: number) => Item[]
  key: (item: Item) => Id
}

/** Notices come ten at a time. */
const size = 10

/** What the member is told of, page by page. Only the back end knows how much of it there is. */
export function useKeptList<Item, Told>({ name, load, toItems, key }: Source<Item, Told>) {
  const list = usePagedList<Item>({
    key,
    async load(page) {
      const isSame = watchMember()
      const reply = await load(page)
      if (!isOk(reply)) return reply
      const told = reply.data
      const items = toItems(told, page)
      if (page === 1 && isSame()) setPageCache({ name, key: 'list', value: items })
      return { items, end: told.length < size }
    },
  })
  const { scroller } = usePageContext()
  const kept = getPageCache<{ list?: Item[] }>(name)?.list
  if (kept?.length) {
    list.items.value = kept
    void list.renew(() => Number(scroller.value?.scrollTop) > 0)
  }
  return list
}

export interface Listed<Notice> {
  id: Id
  notice: Notice
}

/** Most notices bring no id: they are told apart by where they stand. */
export const useNotices = <Notice>(
  name: string,
  load: (page: number) => Promise<Reply<Notice[]>>,
  idOf: (notice: Notice) => Id | undefined = () => undefined,
) =>
  useKeptList<Listed<Notice>, Notice>({
    name,
    load,
    toItems: (notices, page) =>
      notices.map((notice, place) => ({ id: idOf(notice) ?? `${page}-${place}`, notice })),
    key: ({ id }) => id,
  })
