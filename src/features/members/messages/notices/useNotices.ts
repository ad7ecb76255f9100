import type { Id, Reply } from '@/api/reply'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

export interface Listed<Notice> {
  id: Id
  notice: Notice
}

interface Rules<Notice> {
  /** Most notices have no id: their place in the list tells them apart. */
  idOf?: (notice: Notice) => Id | undefined
  /** Whether a notice can be shown: some are about posts that have been deleted. */
  isWhole?: (notice: Notice) => boolean
}

/** How many notices come with a page. */
const size = 10

/** A list of notices, page by page. */
export const useNotices = <Notice>(
  kept: string,
  load: (page: number) => Promise<Reply<Notice[]>>,
  { idOf = () => undefined, isWhole = () => true }: Rules<Notice> = {},
) =>
  usePagedList<Listed<Notice>>({
    kept,
    load: async page =>
      fullPages(await load(page), size, notices =>
        notices
          .map((notice, place) => ({ id: idOf(notice) ?? `${page}-${place}`, notice }))
          .filter(({ notice }) => isWhole(notice)),
      ),
  })
