import type { Id, Reply } from '@/api/reply'
import { fullPages, type ListSource, usePagedList } from '@/ui/lists/usePagedList'

export interface Listed<Notice> {
  id: Id
  notice: Notice
}

interface NoticeSource<Notice> extends Pick<ListSource<Listed<Notice>>, 'kept'> {
  load: (page: number) => Promise<Reply<Notice[]>>
  /** Most notices have no id: their place in the list tells them apart. */
  idOf?: (notice: Notice) => Id | undefined
  /** Whether a notice can be shown: some are about posts that have been deleted. */
  isWhole?: (notice: Notice) => boolean
  /** For notices that show a post: gives them the one that all pages share. */
  share?: (notice: Notice) => Notice
}

/** How many notices come with a page. */
const size = 10

/** A list of notices, page by page. */
export const useNotices = <Notice>({
  kept,
  load,
  idOf = () => undefined,
  isWhole = () => true,
  share,
}: NoticeSource<Notice>) =>
  usePagedList<Listed<Notice>>({
    kept,
    load: async page =>
      fullPages(await load(page), size, notices =>
        notices
          .map((notice, place) => ({ id: idOf(notice) ?? `${page}-${place}`, notice }))
          .filter(({ notice }) => isWhole(notice)),
      ),
    share: share && (listed => listed.map(({ id, notice }) => ({ id, notice: share(notice) }))),
  })
