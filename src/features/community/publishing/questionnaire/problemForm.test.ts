/*
 * Checks which flaw is reported for the options of a choice question, and that a stored question
 * of each kind survives the way into the form and back to the fields that are sent.
 */
import { expect, test } from 'vitest'
import { emptyProblem, flawOf, type ProblemKind, problemFormOf, problemFields } from './problemForm'

/** "a+" is an option with a picture. */
const options = (...texts: string[]) =>
  texts.map(text => ({ value: text.replace('+', ''), image: text.includes('+') ? 'p.jpg' : '' }))

// In the second case the duplicate wins over the empty text: the first option is compared with all
// later ones before the second is looked at.
test.each<[string[], string | undefined]>([
  [['a', ''], '请输入选项内容'],
  [['a', '', 'a'], '选项不能相同'],
  [['a+', 'b', 'c+'], '请给所有选项添加图片'],
  [['a+', 'b+'], undefined],
  [['a', 'b', 'c'], undefined],
])('options %j', (texts, flaw) => {
  expect(flawOf({ ...emptyProblem(), title: '哪天', options: options(...texts) }, '选择题')).toBe(flaw)
})

test.each<[ProblemKind, object]>([
  [
    '选择题',
    {
      type: 0,
      option: [
        { value: 'a', image: '' },
        { value: 'b', image: '' },
      ],
    },
  ],
  [
    '选择题',
    {
      type: 1,
      option: [
        { value: 'a', image: 'p.jpg' },
        { value: 'b', image: 'q.jpg' },
      ],
    },
  ],
  ['问答题', { type: 2 }],
  ['打分题', { type: 3, score_max: 7 }],
])('a stored %s goes back as it came: %j', (kind, more) => {
  // The type in "more" comes last and replaces the 0.
  const stored = { id: 5, title: '哪天', image: '', is_required: 1, type: 0, ...more } as const
  // Options are sent as a JSON string, so they are parsed before the comparison.
  const { option, ...sent } = problemFields(problemFormOf(stored), kind)
  const { id: _, ...same } = stored
  expect({ ...sent, option: option && JSON.parse(option) }).toEqual({
    option: undefined,
    score_max: undefined,
    ...same,
  })
})
