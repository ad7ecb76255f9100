import type { ScoreQuota } from '@/api/forums'
import { amountOf } from '@/api/money'

/** Points of one kind, with what the administrator has typed. */
export interface ScoreRow extends ScoreQuota {
  value: number | ''
}

export interface PointsReward {
  /** The points may come together with a place on top or the essence mark. */
  goesWith?: 'top' | 'essence'
  rows: ScoreRow[]
  reason: string
}

/** Why an amount can't be given. */
export function pointsProblem({ name, have_num = 0, value }: ScoreRow) {
  // Some sites have a word for a quota without a limit.
  const isLimited = /\d/.test(String(have_num))
  if (isLimited && Number(value) > amountOf(have_num)) return `可用值${name}不足`
  return Number(value) < 0 ? '数字不能为负数,重新填写' : undefined
}
