import { edit, type Limits, list, okList, post, send, withId } from './call'
import type { Byline } from './nameless'
import type { Named, Numeric, UserSummary } from './records'
import { type Flag, type Id } from './reply'

// Questionnaires. A "problem" is one of their questions.

/** 0 single choice, 1 multiple choice, 2 text, 3 score. */
type ProblemType = 0 | 1 | 2 | 3

export interface ProblemOption {
  value: string
  /** Empty without a picture; either all options have one or none. */
  image?: string
}

/**
 * An answer as the back end stores it. Options are named by their place, from 1: a single choice by its number, a
 * multiple choice by its numbers, joined by commas. A text is the first of a list, a score its number of stars. An
 * empty text stands for no answer.
 */
export type StoredAnswer = number | string | string[]

export interface Problem {
  id: Id
  type: ProblemType | `${ProblemType}`
  title: string
  /** Empty without a picture. */
  image?: string
  is_required: Flag
  /** Only for choices. */
  option?: ProblemOption[]
  /** Only for scores: the highest one. */
  score_max?: Numeric
}

export interface AnsweredProblem extends Problem {
  /** Missing where nothing was answered. */
  check_value?: StoredAnswer
}

/** How all who have submitted answered one question; there is none for texts. */
export interface ProblemCensus {
  /** The question's. */
  id: Id
  /** They belong to the options with the same text. */
  option?: { value: string; value_count: Numeric; rate: Numeric }[]
  avg?: Numeric
}

/** A questionnaire in texts to show. */
export interface QuestionnaireDetail {
  title: string
  content?: string
  image?: string
  create_time: string
  /** "无限制" when it never ends. */
  end_time: string
  nickname?: string
  uid: Id
  /** "是" when answers may be anonymous. */
  is_anonymous: string
  /** 1: only its creator sees all results. */
  is_show: Flag
  /** Who has submitted may change or delete it. */
  is_edit_power: Flag
  /** The id of its post. */
  thread: Id
}

export interface Submission {
  data: AnsweredProblem[]
  /** Nothing when there is no submission yet. */
  answer_time?: string
  user?: { avatar: string; nickname: string; department_department?: string[] }
}

/** In the list of those who haven't submitted, there is no `answer_id`. */
export interface Submitter extends Pick<UserSummary, 'uid' | 'nickname' | 'avatar'> {
  answer_id?: Id
}

export interface DepartmentNode extends Named {
  child?: DepartmentNode[]
}

interface Told {
  info: string
}

/** Creates a questionnaire, or changes it with `id`. Its questions and settings follow in calls of their own. */
export const addQuestionnaire = send<
  {
    id?: Id
    title: string
    content: string
    image?: string
    fid?: Id
    class_id?: Id
    draft?: Numeric
    draft_id?: Id
    cover_mode?: string
  },
  Told & { id?: Id }
>('/vyapi/question/addQuestionnaire', { csrf: true })
/** Publishes it, or changes the settings of a published one: what is left out stays as it is. */
export const setQuestionnaire = send<
  {
    id: Id
    /** "Y-m-d H:i", empty for none, or the stored number. */
    end_time?: Numeric
    answer_group_power?: string
    answer_department_power?: string
    answer_uid_power?: string
    is_anonymous?: Flag
    anonymous: Byline
    is_show?: Flag
    power_choose?: Numeric
    message_type?: Numeric
    is_edit_power?: Flag
    allow_rely?: Flag
    allow_rely_anonymous?: Flag
  },
  Told
>('vyapi/question/setQuestionnaire', { yes: 'ok' })
export const getQuestionnaireDetail = post<{ id: Id }, QuestionnaireDetail>(
  'vyapi/question/getQuestionnaireDetail',
  { yes: 'ok' },
)
export const deleteQuestionnaire = send<{ id: Id }>('vyapi/question/deleteQuestionnaire')

interface ProblemFields {
  q_id: Id
  title: string
  image?: string
  /** A JSON list of `ProblemOption`. */
  option?: string
  is_required: Flag
  type: Numeric
  score_max?: Numeric
}
export const addProblem = send<ProblemFields, Told>('/vyapi/question/addProblem', { csrf: true })
/** Changes a question. */
export const addProblemTwo = edit<ProblemFields & { id: Id }, Told>('/vyapi/question/addProblem', {
  csrf: true,
})
export const getProblemDetail = post<{ id: Id }, Problem>('vyapi/question/getProblemDetail', {
  yes: 'ok',
  complete: withId,
})
/** The questions of a questionnaire with the reader's answers, or with `answer_id` one submission. */
export const getProblemList = post<{ id?: Id; uid?: Id; answer_id?: Id }, Submission>(
  'vyapi/question/getProblemList',
  {
    empty: { data: [] },
  },
)
export const moveProblem = send<{ id: Id; type: 'pre' | 'next' }, Told>('vyapi/question/moveProblem')
export const deleteProblem = send<{ id: Id }, Told>('vyapi/question/deleteProblem')

interface AnswerFields {
  q_id: Id
  is_anonymous: Byline
  /** A JSON list of `{ pid, answer }`. */
  answer: string
}
export const answerProblem = send<AnswerFields, Told>('/vyapi/question/answerProblem', {
  yes: 'ok',
  csrf: true,
})
/** Replaces all answers of the member. */
export const answerProblemTwo = edit<AnswerFields, Told>('/vyapi/question/answerProblem', {
  yes: 'ok',
  csrf: true,
  always: { is_edit: 1 },
})
/** The member's own submission. */
export const deleteAnswerQuestion = send<{ q_id: Id }, Told>('/vyapi/question/deleteAnswerQuestion', {
  yes: 'ok',
})
/** `type`: 0 who has submitted, 1 who hasn't. */
export const getAnswerList = post<Limits & { q_id: Id; type: Flag; depart_id?: Id }, Submitter[]>(
  '/vyapi/question/getAnswerList',
  okList,
)
export const sendRemind = send<{ q_id: Id }>('vyapi/question/sendRemind')

/** Only `code` says whether it was granted. */
export const getCensus = post<{ id: Id }, ProblemCensus[]>('/vyapi/question/getCensus', {
  ...list,
  yes: 'code',
})
export const getQuestionnaireCensus = post<{ id: Id }, { depart: DepartmentNode[] }>(
  'vyapi/question/getQuestionnaireCensus',
  { yes: 'ok', empty: { depart: [] } },
)
/** Who has submitted in one department. */
export const getDepartUid = post<Limits & { q_id: Id; depart_id: Id }, Submitter[]>(
  'vyapi/question/getDepartUid',
  okList,
)
