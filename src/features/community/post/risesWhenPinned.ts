import type { PostRecord } from '@/api/records'
import { isOn, isSameId } from '@/api/reply'
import { on } from '@/store/events'
import type { PagedList } from '@/ui/lists/usePagedList'

/** Moves a post to the top of a list as soon as somebody pins it in the place that the list shows. */
export const risesWhenPinned = (
  { items }: Pick<PagedList<PostRecord>, 'items'>,
  place: 'index_top' | 'detail_top' | 'personal_top',
) =>
  on('pinned', ({ id }) => {
    const isIt = (post: PostRecord) => isSameId(post.id, id) && isOn(post[place])
    const pinned = items.value.filter(isIt)
    if (pinned.length) items.value = [...pinned, ...items.value.filter(post => !isIt(post))]
  })
