import { provide } from 'vue'
import { emit } from '@/store/events'
import type { ShownList } from '@/ui/lists/shownRecords'
import type { FeedPost } from './feed'
import { listHostKey } from './listHost'
import type { ViewedList } from './openPost'
import { showPosts } from './shownPosts'
import { usePostSheets } from './usePostSheets'

/**
 * For whatever shows cards of posts: likes and deletions reach them, and `PostSheets` holds what they open. Draw it
 * with the reference "postSheets".
 */
export function usePostHost(
  list: ShownList<FeedPost>,
  immersive: () => ViewedList | undefined = () => undefined,
) {
  showPosts(list)
  emit('leadsTo', ['/packageA/post-page/post-page'])
  const { PostSheets, sheets } = usePostSheets()
  provide(listHostKey, { sheets, immersive })
  return { PostSheets }
}
