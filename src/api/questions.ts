import { edit, get, list, type Nothing, order, post, type Rows, send } from './call'
import { judgeOutcome } from './habits'
import { publishDefaults, type PublishFields } from './publishing'
import type { Named, Numeric, UserSummary } from './records'
import type { Flag, Id } from './reply'

/** What still has to be paid, when `needPay` says so. */
interface AnswerOrder {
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
/** Publishes or changes a question, or saves a draft; a bounty in tokens has to be paid before the question is out. */
export const sendQuestion = send<QuestionFields, { info?: string; needPay?: undefined } | BountyOrder>(
  '/vyapi/answer/sendQuestion',
  { defaults: { ...publishDefaults, from: 'pc' } },
)
export const acceptAnswer = send<{ answerId: Id }>('vyapi/answer/acceptAnswer', { yes: 'ok' })
interface Payable {
  /** Whether points, and tokens, can be promised. */
  openScore?: Flag | boolean
  openMoney?: Flag | boolean
  /** Kinds of points. */
  scoreType?: Named[]
}
export interface UserScore extends Payable {
  scoreType?: (Named & { flag: string })[]
  /** By the `flag` of their kind. */
  scoreInfo?: Record<string, Numeric>
  wallet?: { token_ios?: Numeric; token_other?: Numeric }
  isWalletOpen?: Flag | boolean
}
/** What the member can promise for an answer. */
export const getUserScore = get<Nothing, UserScore>('/vyapi/answer/getUserScore', { yes: 'ok', empty: {} })
export interface LookPayment extends Payable {
  selfWalletOpen?: Flag | boolean
  acceptWalletOpen?: Flag | boolean
}
/** What others can pay with to read the accepted answer. */
export const getUserScoreAnswer = post<{ tid: Id }, LookPayment>('/vyapi/answer/getUserScoreAnswer', {
  yes: 'ok',
  empty: {},
})
/** Lets others see the answers for a fee, or no longer. */
export const setLook = edit<{ tid: Id; isOpen: Flag; lookScore: Numeric; lookScoreType: Id }>(
  'vyapi/answer/setLook',
  { yes: 'ok' },
)
/** Members who may know an answer; without a keyword those whom the asker follows. */
export const getInviteUser = post<Rows & { keyword: string }, UserSummary[]>(
  'vyapi/answer/getInviteUser',
  list,
)
/** `uids` joined with commas. */
export const inviteAnswer = send<{ uids: string; tid: Id }>('vyapi/answer/inviteAnswer', { yes: 'ok' })
/** Buys a look at the answers. The answer says when an order still has to be paid for it. */
export const payLook = order<{ tid: Id }, AnswerOrder | undefined>('vyapi/answer/payLook', {
  yes: 'ok',
  judge: judgeOutcome,
})
