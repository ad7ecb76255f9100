import type { LookPayment } from '@/api/questions'
import type { InitConfig } from '@/api/initConfig'
import type { PostRecord } from '@/api/records'
import { type Id, isOn } from '@/api/reply'
import { inTokens } from './rewardRules'

/** The same kind of code as `inTokens`, for an answer that is free to read. */
const freeToRead = 20000

export type LookKind = 'points' | 'tokens' | 'free'

/** The ways in which others can pay to read an answer. */
export function lookKinds(
  { openScore, openMoney, scoreType = [] }: LookPayment,
  { questionConfig, token_name = '' }: Pick<InitConfig, 'questionConfig' | 'token_name'>,
): { kind: LookKind; name: string }[] {
  const takesTokens = isOn(openMoney) && isOn(questionConfig?.award_type?.open_money)
  return [
    ...(isOn(openScore) && scoreType.length ? [{ kind: 'points' as const, name: '积分' }] : []),
    ...(takesTokens ? [{ kind: 'tokens' as const, name: token_name }] : []),
    { kind: 'free', name: '免费' },
  ]
}

export const hasWallets = ({ selfWalletOpen, acceptWalletOpen }: LookPayment) =>
  isOn(selfWalletOpen) && isOn(acceptWalletOpen)

interface LookForm {
  isOpen: boolean
  /** Missing when the old kind is no longer possible: then the asker has to choose one. */
  kind?: LookKind
  /** The id of the kind of points. */
  type?: Id
  amount?: number
}

/** The form, filled with the present fee. */
export function lookForm(
  { look_score_type = 0, look_score }: Pick<PostRecord, 'look_score_type' | 'look_score'>,
  payment: LookPayment,
  kinds: { kind: LookKind }[],
): LookForm {
  const code = Number(look_score_type)
  const { scoreType = [] } = payment
  const type = scoreType.find(({ id }) => Number(id) === code)
  const before = code === inTokens ? 'tokens' : code === freeToRead ? 'free' : 'points'
  const isOffered = kinds.some(({ kind }) => kind === before)
  const canStay = before === 'tokens' ? hasWallets(payment) : before === 'free' || !code || !!type
  return {
    isOpen: code > 0,
    kind: isOffered && canStay ? before : undefined,
    type: (type ?? scoreType[0])?.id,
    amount: Number(look_score) || undefined,
  }
}

/** What is missing, in words. */
export function lookProblem({ isOpen, kind, type, amount }: LookForm) {
  if (!isOpen || kind === 'free') return undefined
  if (!kind) return '请选择围观费用'
  if (!amount) return '请输入围观费用'
  if (kind === 'points' && !type) return '请选择积分类型'
}

/** The fields that are sent. */
export function lookFields({ isOpen, kind, type = '', amount }: LookForm) {
  if (!isOpen) return { isOpen: 0, lookScore: '', lookScoreType: '' } as const
  const codes = { points: type, tokens: inTokens, free: freeToRead }
  return { isOpen: 1, lookScore: amount ?? '', lookScoreType: kind ? codes[kind] : '' } as const
}
