import { onUnmounted } from 'vue'
import type { HomeIndex } from '@/api/channels'
import type { Id } from '@/api/reply'
import type { PostRecord } from '@/api/records'
import { onAppHide } from '@/kit/life'
import { phoneItem } from '@/kit/storage'
import { watchCopies } from '@/store/keptUntilLogout'
import { sharedRecords } from '@/store/records'
import { useStore } from '@/store/root'
import type { ChannelLook } from './useChannelFeed'

/** What a channel showed. */
interface Seen {
  channel: Id
  look: ChannelLook
  posts: PostRecord[]
  /** How many pages they came with. */
  pages?: number
  /** How far it was scrolled. */
  top?: number
}

/** What the home tab opened with, for the first moment of the next start. */
interface Start extends Seen {
  index: HomeIndex
}
const kept = phoneItem<Start>('homeSeen')
export const lastStart = kept.get

let readStart: () => Start | undefined = () => undefined
// Written only now, so that it includes the latest likes and deletions.
onAppHide(() => {
  const start = readStart()
  if (start) kept.set(start)
})

export function rememberStart(reader: typeof readStart) {
  const isCurrent = watchCopies()
  const mine = () => (isCurrent() ? reader() : undefined)
  readStart = mine
  // After a logout nothing is written.
  onUnmounted(() => {
    if (readStart === mine) readStart = () => undefined
  })
}

/** The channel as a guest has left it. A login builds the page anew, which then shows this. */
let left: Seen | undefined

export function rememberLeft(read: () => Seen) {
  onUnmounted(() => (left = useStore().hasLogin ? read() : undefined))
}

export function lastSeen(channel: Id): Seen | undefined {
  // The very same array: by it the list remembers the heights of its posts.
  if (left?.channel === channel) return left
  const start = lastStart()
  if (start?.channel === channel) return { ...start, posts: sharedRecords('post', start.posts) }
}
