import { get, post } from './call'
import { dropForumPosts, publishDefaults, type PublishFields } from './com'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'

/** What still has to be paid, when `needPay` says so. */
export interface AnswerOrder {
  needPay?: Flag | boolean
  orderId: Id
  title: string
  money: Numeric
  successTip?: string
}
export interface BountyOrder extends AnswerOrder {
  threadId: Id
}
export interface QuestionFields extends PublishFields {
  /** The bounty. */
  award_score?: Numeric
  award_score_type?: Id
}
/** Publishes, changes or keeps a question; a bounty in tokens is paid for before it is out. */
export const sendQuestion = post<QuestionFields, { info?: string; needPay?: undefined } | BountyOrder>(
  '/vyapi/answer/sendQuestion',
  { defaults: { ...publishDefaults, from: 'pc' }, drops: dropForumPosts },
)
export const acceptAnswer = post<{ answerId: Id }>('vyapi/answer/acceptAnswer')
/** What a bounty can be paid with. */
export const getUserScore = get('/vyapi/answer/getUserScore')
export const getUserScoreAnswer = post<{ tid: Id }>('/vyapi/answer/getUserScoreAnswer')
/** Lets others see the answers for a fee, or no longer. */
export const setLook = post<{ tid: Id; isOpen: Flag; lookScore: Numeric; lookScoreType: Id }>(
  'vyapi/answer/setLook',
)
/** Buys a look at the answers; the rest is there when it still has to be paid. */
export const payLook = post<{ tid: Id }, AnswerOrder>('vyapi/answer/payLook')
