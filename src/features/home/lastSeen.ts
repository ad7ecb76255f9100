import { onBeforeUnmount } from 'vue'
import type { HomeIndex } from '@/api/common'
import type { Id } from '@/api/reply'
import type { FeedPost } from '@/features/post'
import { onAppHide } from '@/kit/life'
import { getItem, setItem } from '@/kit/storage'
import type { ChannelLook } from './useChannelFeed'

/** What the home tab opened with, for the first moment of the next start. */
interface Seen {
  index: HomeIndex
  channel: Id
  look: ChannelLook
  posts: FeedPost[]
}
const key = 'homeSeen'
let read: () => Seen | undefined = () => undefined

export const lastSeen = () => getItem<Seen>(key) || undefined

/** Asked each time the app goes to the background, so that likes and deletions count. */
export function rememberSeen(reader: typeof read) {
  read = reader
  // Whoever has logged out leaves nothing behind.
  onBeforeUnmount(() => {
    if (read === reader) read = () => undefined
  })
}

onAppHide(() => {
  const seen = read()
  if (seen) setItem(key, seen)
})
