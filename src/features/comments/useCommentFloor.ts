import { ref } from 'vue'
import type { CommentRecord } from '@/api/records'
import { usePagedList } from '@/ui/usePagedList'
import type { CommentSource } from './commentSource'

const rows = 10

export type OpenFloor = ReturnType<typeof useCommentFloor>

/** The replies under one comment. */
export function useCommentFloor(source: Pick<CommentSource, 'replies'>, head: CommentRecord) {
  const count = ref(Number(head.comment_count ?? 0))

  const paged = usePagedList<CommentRecord>({
    async load(page) {
      const found = await source.replies(head, page)
      if (!found) return undefined
      count.value = found.count
      return { items: found.list, end: found.list.length < rows }
    },
    key: ({ id }) => id,
  })
  const { items, status, failed, loadMore } = paged
  /** The comment itself was deleted. */
  const isGone = ref(false)

  return {
    head,
    items,
    status,
    failed,
    loadMore,
    count,
    isGone,

    remove(reply: CommentRecord) {
      paged.remove(reply)
      count.value = Math.max(0, count.value - 1)
    },

    /** Puts what the member has just written on top: its own place may be pages away. */
    add(own: CommentRecord) {
      items.value = [own, ...items.value.filter(({ id }) => id !== own.id)]
      count.value++
      if (status.value === 3) status.value = 2
    },
  }
}
