import { inject, type InjectionKey, provide, ref, type Ref } from 'vue'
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

const listHostKey: InjectionKey<ListHost> = Symbol('listHost')

interface HostOptions {
  /** Names the list to the immersive viewer. */
  immersive: () => Record<string, Id | undefined> | undefined
  sheets?: ListHost['sheets']
}

export function provideListHost(items: Ref<FeedPost[]>, { immersive, sheets = ref(null) }: HostOptions) {
  provide(listHostKey, {
    sheets,
    placeOf(post) {
      const list = immersive()
      if (!list) return undefined
      const videos = items.value.filter(({ type }) => type === 6)
      const immersiverIndex = videos.findIndex(({ id }) => id === post.id)
      return { ...list, immersiverIndex, immersiverPage: post.page }
    },
  })
}

const alone: ListHost = { sheets: ref(null), placeOf: () => undefined }

export const useListHost = () => inject(listHostKey, alone)
