import type { TopicRecord } from '@/api/records'
import type { Reply } from '@/api/reply'
import { sharedRecords } from '@/store/records'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'

/** An answer with fewer topics is the last one, however many were asked for. */
const fewest = 10

/** Topics page by page, or `whole`: all in one answer. */
export const useTopicList = (ask: (page: number) => Promise<Reply<TopicRecord[]>>, { whole = false } = {}) =>
  usePagedList<TopicRecord>({
    load: async page =>
      fullPages(await ask(page), whole ? Infinity : fewest, topics => sharedRecords('topic', topics)),
  })
