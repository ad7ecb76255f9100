// @vitest-environment node
import { expect, test } from 'vitest'
import type { AnsweredProblem, StoredAnswer } from '@/api/questionnaires'
import { type Answer, type Answers, answersToSend, missingAnswer, storedAnswer } from './answers'

/**
 * Every question made here is required, so `missingAnswer` has to look at each of them; the empty
 * default stands for one without a stored answer.
 */
const problem = (type: 0 | 1 | 2 | 3, check_value: StoredAnswer = '', id = 1): AnsweredProblem => ({
  id,
  type,
  title: '题目',
  image: '',
  is_required: 1,
  check_value,
})

// A single choice or stars come back as a number, a multiple choice as an array of strings even
// when one bare number was stored. `['']` gives nothing because its empty first item is falsy.
test.each<[AnsweredProblem, Answer | undefined]>([
  [problem(0, '2'), 2],
  [problem(1, '1,3'), ['1', '3']],
  [problem(1, 2), ['2']],
  [problem(2, ['好，的']), '好，的'],
  [problem(2, ['']), undefined],
  [problem(3, '4'), 4],
  [problem(0, ''), undefined],
])('%o was answered with %o', (stored, answer) => expect(storedAnswer(stored)).toEqual(answer))

const all = [problem(0, 2, 1), problem(1, '1,3', 2), problem(2, ['好'], 3), problem(3, '', 4)]

// In the edit, question 1 goes back with its stored 2, and question 4, never answered, as ''.
// Question 3 was '好' and is now blank, so it is left out.
test.each<[string, Answers, boolean, unknown[]]>([
  [
    'a new submission holds what was answered',
    { 1: 2, 3: '', 4: 5 },
    false,
    [
      [1, 2],
      [4, 5],
    ],
  ],
  ['ticks that were taken away are told', { 2: [] }, false, [[2, []]]],
  [
    'an edit keeps the rest as it was stored',
    { 2: ['1'], 3: '' },
    true,
    [
      [1, 2],
      [2, ['1']],
      [4, ''],
    ],
  ],
])('%s', (_, given, isEdit, sent) =>
  expect(answersToSend(all, given, isEdit).map(({ pid, answer }) => [pid, answer])).toEqual(sent),
)

// Question 4 has nothing stored, so it is the one missing unless stars are given. An empty array
// and ' \n' both come to '' once turned into text and trimmed.
test.each<[string, Answers, number | undefined]>([
  ['what was stored counts', { 4: 1 }, undefined],
  ['no stars are no answer', {}, 4],
  ['ticks taken away are no answer', { 2: [], 4: 1 }, 2],
  ['blanks are no answer', { 3: ' \n', 4: 1 }, 3],
])('of required questions, %s', (_, given, missing) => expect(missingAnswer(all, given)?.id).toBe(missing))
