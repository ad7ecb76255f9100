import type { TopicRecord } from '@/api/records'
import type { Reply } from '@/api/reply'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'
import { showTopics } from './useTopicFollow'

/** Fewer topics than these are the last ones, however many were asked for. */
const fewest = 10

/** Topics page by page, or `whole`: all in one answer. */
export function useTopicList(ask: (page: number) => Promise<Reply<TopicRecord[]>>, whole = false) {
  const list = usePagedList<TopicRecord>({
    key: ({ id }) => id,
    load: async page => fullPages(await ask(page), whole ? Infinity : fewest),
  })
  showTopics(() => list.items.value)
  return list
}
