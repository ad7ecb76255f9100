import { inject, type InjectionKey, type Ref } from 'vue'
import type { ForumAccessRecord, ForumRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import type { FeedPost } from './feed'

/** Sheets that a list keeps once for all of its cards. */
export interface CardSheets {
  showManagement: (post: FeedPost) => void
  showForums: (forums: ForumRecord[]) => void
  /** Offers to join a forum that the member may not enter yet. */
  showJoinBlock: (fid: Id, access: ForumAccessRecord) => void
}

interface ListHost {
  sheets: Readonly<Ref<CardSheets | null>>
  /** The post's place, for the immersive viewer; nothing where videos open as posts. */
  placeOf: (post: FeedPost) => Record<string, Id | undefined> | undefined
}

export const listHostKey: InjectionKey<ListHost> = Symbol('listHost')

export function useListHost() {
  const host = inject(listHostKey)
  if (!host) throw new Error('Cards stand in a PostList')
  return host
}
