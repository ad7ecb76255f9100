import { isAlike } from '@/api/alike'
import type { AnsweredProblem, Problem, StoredAnswer, Submission } from '@/api/questionnaires'
import { type Id, isOn } from '@/api/reply'
import { isSame } from '@/store/mergeChanges'

/**
 * An answer: a text, a number of stars, or the place of an option; all chosen places in a multiple choice. Empty when
 * the member has taken it back.
 */
export type Answer = string | number | string[]

/** The answers that were given or changed on this page, by the question's id. */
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

/** All that was stored, by the question's id. */
export const answersIn = (problems: AnsweredProblem[]): Answers =>
  Object.fromEntries(problems.map(problem => [problem.id, storedAnswer(problem) ?? '']))

/** The answers to send. An edit replaces all of them, so unchanged ones go back as they were stored. */
export function answersToSend(problems: AnsweredProblem[], given: Answers, isEdit: boolean) {
  return problems.flatMap((problem): { pid: Id; answer: Answer | StoredAnswer }[] => {
    const { id, check_value } = problem
    const stored = isEdit ? (storedAnswer(problem) ?? '') : ''
    const answer = given[id] ?? stored
    if (isEdit && isSame(answer, stored)) return [{ pid: id, answer: check_value ?? '' }]
    return answer === '' ? [] : [{ pid: id, answer }]
  })
}

/** A question as it was read. An answer only names the place of an option: to other options it would mean another one. */
export const asRead = ({ type, title, option, score_max }: Problem) =>
  JSON.stringify([type, title, option, score_max])

/** Whether the author has changed, added or removed a question meanwhile. */
export function isChanged({ data: read }: Submission, { data: now }: Submission) {
  const known = new Map(read.map(problem => [problem.id, asRead(problem)]))
  return now.length !== read.length || now.some(problem => !isAlike(known.get(problem.id), asRead(problem)))
}
