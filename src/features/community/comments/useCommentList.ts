import { computed, ref, shallowRef } from 'vue'
import type { CommentList } from '@/api/comments'
import type { CommentRecord } from '@/api/records'
import { isOk, isOn } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { usePagedList } from '@/ui/lists/usePagedList'
import { isAddition } from './commentRules'
import type { CommentSort, CommentSource } from './commentSource'

interface Choice {
  sort: CommentSort
  /** Only what the author wrote. */
  lord: boolean
}

export type OpenCommentList = ReturnType<typeof useCommentList>

/**
 * The comments on a post or an activity, page by page, sorted and chosen as the reader likes. `mayBeAuthors` keeps out of
 * the author's comments what would tell who has hidden their name.
 */
export function useCommentList(
  source: Pick<CommentSource, 'list'>,
  first: Partial<Choice> = {},
  mayBeAuthors: (comment: CommentRecord) => boolean = () => true,
) {
  const config = useInit().config
  const chosen = shallowRef(first)
  const sort = computed(() => chosen.value.sort ?? sortOf(config.reply_default_sort))
  const lord = computed(() => chosen.value.lord ?? false)
  /** What the back end tells about the answers to a question. */
  const answers = shallowRef<Partial<CommentList>>({})
  /** What the asker has added to a question: it comes with the answers, but is shown in the question. */
  const additions = shallowRef<CommentRecord[]>([])

  const paged = usePagedList<CommentRecord>({
    async load(page) {
      const reply = await source.list({ page, type: sort.value, lord: lord.value ? 1 : 0 })
      if (!isOk(reply)) return reply
      const { list, totalCount, ...counts } = reply.data
      if (page === 1) answers.value = counts
      const added = isOn(answers.value.show_author_list) ? list.filter(isAddition) : []
      additions.value = [...(page === 1 ? [] : additions.value), ...added]
      const items = list.filter(one => !isAddition(one) && (!lord.value || mayBeAuthors(one)))
      // The answers may begin on the next page.
      const end = list.length && !items.length ? false : undefined
      return { items, total: Number(totalCount), end } as const
    },
  })
  const { items, total, status, failed } = paged

  async function loadMore() {
    if (status.value === 'loading') return
    await (total.value === undefined ? paged.refresh() : paged.loadMore())
  }

  /** Comments of another choice are on their way; the old ones still show. */
  const changing = ref(false)

  async function choose(choice: Partial<Choice>) {
    const before = chosen.value
    const now = { ...before, ...choice }
    chosen.value = now
    changing.value = true
    await paged.refresh()
    if (chosen.value !== now) return
    changing.value = false
    if (!failed.value) return
    // The old comments are still there: the tabs must not say otherwise.
    chosen.value = before
    toast('未知异常，请稍候重试')
  }

  return {
    items,
    status,
    /** Nothing until the first page is there. */
    total,
    answers,
    additions,
    sort,
    lord,
    choose,
    changing,
    remove(comment: CommentRecord) {
      paged.remove([comment.id])
      additions.value = additions.value.filter(({ id }) => id !== comment.id)
    },

    /** Starts the list, or goes on with it. */
    loadMore,
    renew: paged.renew,

    /** Shows what is known from elsewhere until the first page is there. */
    begin(known: CommentRecord[]) {
      if (total.value === undefined && !items.value.length) items.value = [...known]
    },

    /** Puts what the member has just written on top; everything else stays where the reader left it. */
    add(own: CommentRecord) {
      if (isAddition(own)) return void (additions.value = [...additions.value, own])
      // A list that hasn't loaded yet will bring the comment.
      if (total.value === undefined) return
      const others = items.value.filter(({ id }) => id !== own.id)
      if (others.length === items.value.length) total.value++
      items.value = topFirst([own, ...others])
    },

    /** For a comment that was put on top or taken down from there. */
    reorder: () => void (items.value = topFirst(items.value)),
  }
}

const isOnTop = ({ is_top, is_accept }: CommentRecord) => Number(is_top) > 0 || Number(is_accept) > 0

const topFirst = (comments: CommentRecord[]) => [
  ...comments.filter(isOnTop),
  ...comments.filter(comment => !isOnTop(comment)),
]

export const sortOf = (setting: unknown): CommentSort => {
  const sort = parseInt(String(setting))
  return sort === 2 || sort === 3 ? sort : 1
}
