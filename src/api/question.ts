/*
 * Binds the questionnaire endpoints to request functions built with `post`. Just the request
 * fields are typed here; `questionnaires.ts` binds the same endpoints with types for many of the
 * answers, so a changed path or field concerns both. A questionnaire has to exist before questions
 * can be added, since `addProblem` needs its id as `q_id`.
 */
import { type Limits, post } from './call'
import { dropForumPosts } from './com'
import type { Numeric } from './records'
import type { Flag, Id } from './reply'

// Questionnaires. A "problem" is one of their questions.

export const addQuestionnaire = post<{
  /**
   * Left out, a new questionnaire is created; given, that one is changed.
   */
  id?: Id
  title: string
  content: string
  image?: string
  fid?: Id
  class_id?: Id
  draft?: Numeric
  draft_id?: Id
  cover_mode?: string
}>('/vyapi/question/addQuestionnaire', { drops: dropForumPosts })
/**
 * Publishes the questionnaire or changes its settings; a setting that is left out stays as it is.
 */
export const setQuestionnaire = post<{
  id: Id
  end_time?: Numeric
  answer_group_power?: string
  answer_department_power?: string
  answer_uid_power?: string
  is_anonymous?: Flag
  anonymous?: Flag
  is_show?: Flag
  power_choose?: Numeric
  message_type?: string
  is_edit_power?: Flag
  allow_rely?: Flag
  allow_rely_anonymous?: Flag
}>('vyapi/question/setQuestionnaire')
export const getQuestionnaireDetail = post<{ id: Id }>('vyapi/question/getQuestionnaireDetail')
export const deleteQuestionnaire = post<{ id: Id }>('vyapi/question/deleteQuestionnaire')

/** `option`: a JSON list. */
export const addProblem = post<{
  /**
   * The question to change; without it a new one is added to `q_id`.
   */
  id?: Id
  q_id: Id
  title: string
  image?: string
  /**
   * For choices, such as `[{"value":"Yes","image":""}]`. Stored answers name options by their
   * place from 1, so their order matters.
   */
  option?: string
  is_required: Flag
  type: Numeric
  score_max?: Numeric
}>('/vyapi/question/addProblem')
export const getProblemDetail = post<{ id: Id }>('vyapi/question/getProblemDetail')
/** The questions of a questionnaire, or with `answer_id` one submission. */
export const getProblemList = post<{ id?: Id; uid?: Id; answer_id?: Id }>('vyapi/question/getProblemList')
export const moveProblem = post<{ id: Id; type: 'pre' | 'next' }>('vyapi/question/moveProblem')
export const deleteProblem = post<{ id: Id }>('vyapi/question/deleteProblem')

/** `answer`: a JSON list. */
export const answerProblem = post<{ q_id: Id; is_anonymous: Flag; answer: string; is_edit?: Flag }>(
  '/vyapi/question/answerProblem',
)
/**
 * Takes no id of a submission, because it removes the member's own.
 */
export const deleteAnswerQuestion = post<{ q_id: Id }>('/vyapi/question/deleteAnswerQuestion')
/** `type`: 0 who has submitted, 1 who hasn't. */
export const getAnswerList = post<Limits & { q_id: Id; type: Flag; depart_id?: Id }>(
  '/vyapi/question/getAnswerList',
)
export const sendRemind = post<{ q_id: Id }>('vyapi/question/sendRemind')

/**
 * Gives the results question by question, whereas `getQuestionnaireCensus` gives the tree of
 * departments whose ids `getDepartUid` takes.
 */
export const getCensus = post<{ id: Id }>('/vyapi/question/getCensus')
export const getQuestionnaireCensus = post<{ id: Id }>('vyapi/question/getQuestionnaireCensus')
export const getDepartUid = post<Limits & { q_id: Id; depart_id: Id }>('vyapi/question/getDepartUid')
