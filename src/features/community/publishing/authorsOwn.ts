import type { Writing } from './writing'

/**
 * What of a published text is its author's alone. A moderator who corrects it finds none of that in the editor, and
 * whatever else they change, it goes out as it was.
 */
const isAuthorsOwn: Record<keyof Writing, boolean> = {
  kind: false,
  id: false,
  author: false,
  isOthers: false,
  version: false,
  draft: false,
  unanswered: false,

  title: false,
  content: false,
  cover: false,
  cover_mode: false,
  pictures: false,
  video: false,
  voice: false,
  files: false,
  at_user: false,
  at_department: false,
  // Moderators put texts where they belong, and keep the talk below them in order.
  forum: false,
  topic: false,
  closesComments: false,
  takesNamelessComments: false,

  from: true,
  // From the author's own cart and courses.
  goods: true,
  columns: true,
  readers: true,
  isNameless: true,
  takesTips: true,
  pushes: true,
  pay_set: true,
  declaration: true,
  selectedReward: true,
  promised: true,
  survey: true,
}

export const mayChange = ({ isOthers }: Pick<Writing, 'isOthers'>, part: keyof Writing) =>
  !isOthers || !isAuthorsOwn[part]

/** Leaves out of some settings, or of what is said of them, those that this member may not change. */
export function changeable<Part extends keyof Writing, Value>(
  writing: Writing,
  settings: Record<Part, Value>,
) {
  const left: Record<Part, Value | false> = { ...settings }
  for (const part in settings) if (!mayChange(writing, part)) left[part] = false
  return left
}

/** Puts what is the author's alone back as their post has it: the phone may hold an older copy, or one with changes. */
export function leaveToAuthor(writing: Writing, post: Writing) {
  if (!post.isOthers) return
  const own = Object.entries(post).filter(([part]) => Reflect.get(isAuthorsOwn, part))
  Object.assign(writing, Object.fromEntries(own))
}
