/*
 * Lets whoever asked a question accept one answer: the comment leads to its post, whose question
 * then keeps the comment's id and refuses any further choice.
 */
import { type Paths, loggedIn, ok, refuseInWords } from '../call'
import { commentById } from '../comments'
import { isOwn, postById } from '../posts'

export const answering: Paths = {
  'vyapi/answer/acceptAnswer': call => {
    loggedIn(call)
    const comment = commentById(call.site, call.fields.answerId)
    const post = comment && postById(call, comment.post)
    // This also covers posts that aren't questions.
    if (!comment || !post?.question) return refuseInWords('该回答已被删除')
    if (!isOwn(call, post)) return refuseInWords('只有提问者可以采纳回答')
    if (post.question.accepted) return refuseInWords('该问题已采纳过回答')
    post.question.accepted = comment.id
    return ok({ info: '采纳成功' })
  },
}
