import type { Mention } from '@/api/records'
import type { Id } from '@/api/reply'
import type { PictureEntry } from '@/ui/pictures/usePictureUploads'
import type { SentOnce } from '@/ui/publishing/sendOnce'

/** A department as the pickers give it. Records of the back end call its name `dep_name`. */
export interface ChosenDepartment {
  id?: Id
  uid?: Id
  name?: string
  dep_name?: string
  nickname?: string
}

export interface Mentions {
  at_user: Mention[]
  at_department: ChosenDepartment[]
}

/** What a member has written but not sent. The writing box changes it in place. */
export interface CommentDraft extends Mentions, SentOnce {
  /** Under which the phone keeps it. */
  name: string
  /** The text, with emoji codes. */
  value: string
  /** Whether the member hides their name. Nothing until they have chosen. */
  nameLess?: boolean
  imgList: PictureEntry[]
}

export const emptyComment = (name: string): CommentDraft => ({
  name,
  value: '',
  imgList: [],
  at_user: [],
  at_department: [],
})
