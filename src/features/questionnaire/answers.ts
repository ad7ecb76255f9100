import type { AnsweredProblem } from '@/api/question'

/** As a member gives it: a text, or a number of stars, or an option's place; of a multiple choice all places. */
export type Answer = string | number | string[]

/** What was stored for a question; nothing when it wasn't answered. */
export function answerOf({ type, check_value: stored }: AnsweredProblem): Answer | undefined {
  if (Array.isArray(stored)) return stored[0] || undefined
  if (!stored) return undefined
  if (Number(type) === 1) return String(stored).split(',')
  return Number(type) === 2 ? String(stored) : Number(stored)
}
