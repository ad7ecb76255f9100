import type { Mention } from '@/api/records'
import type { Id } from '@/api/reply'
import type { PictureEntry } from '@/ui/pictures/usePictureUploads'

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
export interface CommentDraft extends Mentions {
  /** The text, with emoji codes. */
  value: string
  /** The member wants no name on it. */
  nameLess: boolean
  imgList: PictureEntry[]
  /** What was sent and got no answer: the back end may have taken it. */
  unanswered?: string
  /** The member's newest comment in the same place before this one. */
  before?: Id
}
