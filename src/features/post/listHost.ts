import { inject, type InjectionKey, provide, ref, type Ref } from 'vue'
import type { ForumAccessRecord, ForumRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import type { FeedPost } from './feed'
import { type ViewedList, viewerPlace } from './openPost'

/** Sheets that a list keeps once for all of its cards. */
export interface CardSheets {
  /** Offers a translation of the post where the host can show one. */
  showManagement: (post: FeedPost, translate?: () => unknown) => void
  showForums: (forums: ForumRecord[]) => void
  /** Offers to join a forum that the member may not enter yet. */
  showJoinBlock: (fid: Id, access: ForumAccessRecord) => void
}

interface ListHost {
  sheets: Readonly<Ref<CardSheets | null>>
  /** The post's place, for the immersive viewer; nothing where videos open as posts. */
  placeOf: (post: FeedPost) => ViewedList | undefined
}

const listHostKey: InjectionKey<ListHost> = Symbol('listHost')

interface HostOptions {
  /** Names the list to the immersive viewer. */
  immersive: () => ViewedList | undefined
  sheets: ListHost['sheets']
}

export function provideListHost(items: Ref<FeedPost[]>, { immersive, sheets }: HostOptions) {
  provide(listHostKey, {
    sheets,
    placeOf: post => viewerPlace(immersive(), items.value, post),
  })
}

const alone: ListHost = { sheets: ref(null), placeOf: () => undefined }

export const useListHost = () => inject(listHostKey, alone)
