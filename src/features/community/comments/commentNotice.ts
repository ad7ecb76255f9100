import { isQuestion } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { isOn } from '@/api/reply'
import { hasEnded, type ListStatus } from '@/ui/lists/usePagedList'
import { takesComments } from './commentRules'

interface Situation {
  post: PostRecord
  status: ListStatus
  /** Only the author's comments are wanted. */
  lord: boolean
  /** How many comments the reader sees. */
  shown: number
  /** On a question: answers that the reader can see, without what the asker has added. */
  answerCount: number
  /** The AI suggests what to write. */
  hasSuggestions: boolean
}

interface Notice {
  text: string
  button?: { text: string; does: 'write' | 'retry' }
  suggestions?: boolean
}

/** The text below the comments, in place of "more" or "no more". */
export function commentNotice(situation: Situation): Notice | undefined {
  const { post, status, lord, shown, answerCount, hasSuggestions } = situation
  if (status === 'failed' && !shown) return { text: '网络繁忙', button: { text: '点击重试', does: 'retry' } }
  if (!hasEnded(status) || shown) return undefined
  if (!takesComments(post)) return { text: '评论已关闭' }

  if (isQuestion(post)) {
    if (isOn(post.is_me)) return undefined
    if (!answerCount)
      return {
        text: '该问题还未采纳任何回答，暂时无法查看他人回答',
        button: { text: '我来回答', does: 'write' },
      }
    const { can_look, look } = post.answer_user ?? {}
    const isClosed = !isOn(can_look) && Number(look?.pay_type) === 0
    return isClosed ? { text: '该问题未开启围观，无法查看' } : undefined
  }

  if (lord) return { text: '楼主还没有评论过' }
  return hasSuggestions
    ? { text: '看起来这个帖子还没有评论哦，点击一下建议评论即可发送，快来开始交流吧！', suggestions: true }
    : {
        text: '看起来这个帖子还没有评论哦，快来开始交流吧！',
        button: { text: '立即评论', does: 'write' },
      }
}
