import { inject, type InjectionKey } from 'vue'
import type { ForumAccessRecord, ForumRecord, PostRecord } from '@/api/records'
import type { Id } from '@/api/reply'
import type { ViewedList } from './openPost'

/** The post whose menu is open, and what translates it, where the host can show a translation. */
export interface Management {
  post: () => PostRecord
  translate?: () => unknown
}

/** The sheets that all cards of a list share. */
export interface CardSheets {
  showManagement: (post: Management['post'], translate?: Management['translate']) => void
  showPoster: (post: PostRecord) => void
  showForums: (forums: ForumRecord[]) => void
  /** Offers to join a forum that the member may not enter yet. */
  showJoinBlock: (fid: Id, access: ForumAccessRecord) => void
}

interface ListHost {
  /** The sheets, whose code loads when one is first opened. */
  sheets: () => Promise<CardSheets | undefined>
  /** The list itself, where its videos open in the immersive viewer. */
  immersive: () => ViewedList | undefined
}

export const listHostKey: InjectionKey<ListHost> = Symbol('listHost')

const alone: ListHost = { sheets: async () => undefined, immersive: () => undefined }

export const useListHost = () => inject(listHostKey, alone)
