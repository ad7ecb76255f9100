import { isQuestion } from '@/api/recordRules'
import type { CommentRecord, PostRecord } from '@/api/records'
import { isOn } from '@/api/reply'

interface Situation {
  post: PostRecord
  comment: CommentRecord
  /** The floor of a comment is open. */
  inFloor: boolean
  isOwn: boolean
  /** Administers the post's forum. */
  isAdmin: boolean
  /** May delete what others wrote. */
  mayDelete: boolean
  /** The member wrote it too long ago to delete it. */
  isExpired: boolean
  canTranslate: boolean
}

export type CommentAction = 'accept' | 'answer' | 'pin' | 'translate' | 'report' | 'delete'

/** What the menu of a comment offers. */
export function commentMenu(situation: Situation): { name: string; action: CommentAction; ai: boolean }[] {
  const { post, comment, inFloor, isOwn, isAdmin, mayDelete, isExpired, canTranslate } = situation
  const question = isQuestion(post)
  const open = question && !Number(post.accept_answer_id)
  const isAsker = isOn(post.is_me)
  const entries: [name: string, action: CommentAction, shown: boolean][] = [
    ['采纳', 'accept', open && isAsker && !inFloor],
    ['追问', 'answer', open && isAsker],
    ['追答', 'answer', open && !isAsker && isOn(post.answer_user?.can_answer)],
    [Number(comment.is_top) ? '取消置顶' : '置顶评论', 'pin', !question && isAdmin && !inFloor],
    ['回复', 'answer', !question],
    ['翻译', 'translate', !question && canTranslate],
    ['举报', 'report', !isOwn],
    ['删除', 'delete', (isAdmin && mayDelete) || (isOwn && !isExpired)],
  ]
  return entries.flatMap(([name, action, shown]) =>
    shown ? { name, action, ai: action === 'translate' } : [],
  )
}
