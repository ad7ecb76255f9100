import type { Mention } from '@/api/records'
import type { Id } from '@/api/reply'
import type { PictureEntry } from '@/ui/pictures/usePictureUploads'

/** As the pickers choose it; in records of the back end the name is `dep_name`. */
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
  /** With emoji codes. */
  value: string
  /** The member wants no name on it. */
  nameLess: boolean
  imgList: PictureEntry[]
  /** What was sent of it without an answer: the back end may have taken it. */
  unanswered?: string
  /** The member's newest comment there before this one. */
  before?: Id
}
