import { ref } from 'vue'
import type { CommentRecord } from '@/api/records'
import { fullPages, usePagedList } from '@/ui/lists/usePagedList'
import type { CommentSource } from './commentSource'

const rows = 10

export type OpenFloor = ReturnType<typeof useCommentFloor>

/** The floor of a comment: the replies to it. */
export function useCommentFloor(source: Pick<CommentSource, 'replies'>, head: CommentRecord) {
  const paged = usePagedList<CommentRecord>({
    async load(page) {
      return fullPages(await source.replies(head, page), rows)
    },
  })
  const { items } = paged
  /** The comment itself was deleted. */
  const isGone = ref(false)

  return {
    ...paged,
    head,
    isGone,
    remove: ({ id }: CommentRecord) => paged.remove([id]),

    /** Puts what the member has just written on top: its own place may be pages away. */
    add(own: CommentRecord) {
      items.value = [own, ...items.value.filter(({ id }) => id !== own.id)]
    },
  }
}
