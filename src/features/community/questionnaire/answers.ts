import type { AnsweredProblem, StoredAnswer } from '@/api/questionnaires'
import { type Id, isOn } from '@/api/reply'

/**
 * As a member gives it: a text, a number of stars, or an option's place; of a multiple choice all places. Empty when
 * it was taken back.
 */
export type Answer = string | number | string[]

/** By question, what the member has answered or changed on this page. */
export type Answers = Record<string, Answer>

/** What was stored for a question; nothing when it wasn't answered. */
export function storedAnswer({ type, check_value: stored }: AnsweredProblem): Answer | undefined {
  if (Array.isArray(stored)) return stored[0] || undefined
  if (!stored) return undefined
  if (Number(type) === 1) return String(stored).split(',')
  return Number(type) === 2 ? String(stored) : Number(stored)
}

export const answerTo = (problem: AnsweredProblem, given: Answers) =>
  given[problem.id] ?? storedAnswer(problem)

/** The first question that must be answered and isn't. */
export const missingAnswer = (problems: AnsweredProblem[], given: Answers) =>
  problems.find(problem => isOn(problem.is_required) && !String(answerTo(problem, given) ?? '').trim())

/** An earlier submission is replaced as a whole: what wasn't changed goes back in the form in which it was stored. */
export function answersToSend(problems: AnsweredProblem[], given: Answers, isEdit: boolean) {
  return problems.flatMap(({ id, check_value }): { pid: Id; answer: Answer | StoredAnswer }[] => {
    const answer = given[id]
    if (answer === undefined) return isEdit ? [{ pid: id, answer: check_value ?? '' }] : []
    return answer === '' ? [] : [{ pid: id, answer }]
  })
}
