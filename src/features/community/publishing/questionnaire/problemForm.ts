import type { Problem } from '@/api/questionnaires'
import { isOn } from '@/api/reply'

/** What an author can add to a questionnaire; addresses name the kinds like this, too. */
export const problemKinds = ['选择题', '问答题', '打分题'] as const
export type ProblemKind = (typeof problemKinds)[number]

/** Single and multiple choices are one kind to their author. */
export const problemKindOf = ({ type }: Problem): ProblemKind =>
  Number(type) < 2 ? '选择题' : Number(type) === 2 ? '问答题' : '打分题'

/** A question as it is written. */
export interface ProblemForm {
  title: string
  image: string
  isRequired: boolean
  isMultiple: boolean
  options: { value: string; image: string }[]
  score: number
}

const emptyOption = () => ({ value: '', image: '' })

export const emptyProblem = (): ProblemForm => ({
  title: '',
  image: '',
  isRequired: false,
  isMultiple: false,
  options: [emptyOption(), emptyOption()],
  score: 5,
})

export const problemFormOf = (problem: Problem): ProblemForm => ({
  ...emptyProblem(),
  title: problem.title,
  image: problem.image || '',
  isRequired: isOn(problem.is_required),
  isMultiple: Number(problem.type) === 1,
  ...(problem.option?.length && {
    options: problem.option.map(({ value, image }) => ({ value, image: image || '' })),
  }),
  ...(Number(problem.score_max) && { score: Number(problem.score_max) }),
})

/** What keeps a question from being stored, in words. */
export function flawOf({ title, options, score }: ProblemForm, kind: ProblemKind) {
  if (!title) return '请输入题目'
  if (kind === '打分题' && !score) return '请选择最大分数'
  if (kind !== '选择题') return undefined
  for (const [index, { value }] of options.entries()) {
    if (!value) return '请输入选项内容'
    if (options.slice(index + 1).some(other => other.value === value)) return '选项不能相同'
  }
  const pictures = options.filter(({ image }) => image).length
  return pictures && pictures < options.length ? '请给所有选项添加图片' : undefined
}

/** The question as it is sent. */
export const problemFields = ({ title, image, options, ...form }: ProblemForm, kind: ProblemKind) =>
  ({
    title,
    image,
    is_required: form.isRequired ? 1 : 0,
    type: kind === '打分题' ? 3 : kind === '问答题' ? 2 : form.isMultiple ? 1 : 0,
    option:
      kind === '选择题' ? JSON.stringify(options.map(({ value, image }) => ({ value, image }))) : undefined,
    score_max: kind === '打分题' ? form.score : undefined,
  }) as const
