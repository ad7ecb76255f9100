import type { Id, Reply } from '@/api/reply'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

export interface Listed<Notice> {
  id: Id
  notice: Notice
}

/** How many notices come with a page. */
const size = 10

/** A list of notices, page by page. Most have no id: their place in the list tells them apart. */
export const useNotices = <Notice>(
  kept: string,
  load: (page: number) => Promise<Reply<Notice[]>>,
  idOf: (notice: Notice) => Id | undefined = () => undefined,
  /** Whether a notice can be shown: some are about posts that have been deleted. */
  isWhole: (notice: Notice) => boolean = () => true,
) =>
  usePagedList<Listed<Notice>>({
    kept,
    key: ({ id }) => id,
    load: async page =>
      fullPages(await load(page), size, notices =>
        notices
          .map((notice, place) => ({ id: idOf(notice) ?? `${page}-${place}`, notice }))
          .filter(({ notice }) => isWhole(notice)),
      ),
  })
