import type { Id, Reply } from '@/api/reply'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

export interface Listed<Notice> {
  id: Id
  notice: Notice
}

/** Notices come ten at a time. */
const size = 10

/** What the member is told of, page by page. Most notices bring no id: they are told apart by where they stand. */
export const useNotices = <Notice>(
  kept: string,
  load: (page: number) => Promise<Reply<Notice[]>>,
  idOf: (notice: Notice) => Id | undefined = () => undefined,
  /** The others tell of what is gone by now. */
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
