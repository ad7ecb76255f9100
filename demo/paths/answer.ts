import { type Paths, loggedIn, ok } from '../call'
import { commentById } from '../comments'
import { isOwn, postById } from '../posts'

const refused = (text: string) => ({ code: 200, msg: 'error', data: text })

export const answering: Paths = {
  'vyapi/answer/acceptAnswer': call => {
    loggedIn(call)
    const comment = commentById(call.site, call.fields.answerId)
    const post = comment && postById(call, comment.post)
    if (!comment || !post?.question) return refused('该回答已被删除')
    if (!isOwn(call, post)) return refused('只有提问者可以采纳回答')
    if (post.question.accepted) return refused('该问题已采纳过回答')
    post.question.accepted = comment.id
    return ok({ info: '采纳成功' })
  },
}
