import { onBeforeUnmount, type Ref } from 'vue'
import type { Id } from '@/api/reply'
import type { FeedPost } from './feed'

const lists = new Set<Ref<FeedPost[]>>()

/** What happens to a post happens to it in every list that is open, covered pages included. */
export function showPosts(posts: Ref<FeedPost[]>) {
  lists.add(posts)
  onBeforeUnmount(() => lists.delete(posts))
}

/** The records of one post, by the id that likes name. */
export const shownPosts = (post_id: Id) =>
  [...lists].flatMap(list => list.value.filter(post => post.post_id === post_id))

export function removeShownPost(id: Id) {
  for (const list of lists)
    if (list.value.some(post => post.id === id)) list.value = list.value.filter(post => post.id !== id)
}
