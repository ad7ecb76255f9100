import type { EditablePost, Numeric, QuestionnaireSummary } from '@/api/records'
import { type Id, isOn } from '@/api/reply'
import { flag } from '../fields'
import { answererFields, groupOf, readersIn } from '../readers'
import type { Writing } from '../writing'

/** What only questionnaires have. Their questions are kept by the back end. */
export interface Survey {
  /** The id of the questionnaire, not of its post. Missing until the back end has stored it. */
  id?: Id
  /** Its title, description, cover and forum as the back end has them. */
  stored?: ReturnType<typeof surveyTextOf>

  /** Empty when it never closes. A number as long as the stored time is unchanged. */
  end_time: Numeric
  end_time_show: string
  /** 0: everybody who may answer sees the results. 1: only the author does. */
  is_show: number
  takesNamelessAnswers: boolean
  /** Members may change or delete their answers. */
  takesChanges: boolean
  message_type: Numeric
}

export const emptySurvey = (): Survey => ({
  end_time: '',
  end_time_show: '',
  is_show: 0,
  takesNamelessAnswers: false,
  takesChanges: false,
  message_type: 0,
})

const endless = '无限制'

/** Adds the questionnaire to a writing. A published one is part of its post; a draft's record is the questionnaire. */
export function surveyWritingOf(post: Writing, record: EditablePost): Writing {
  const questionnaire: Omit<QuestionnaireSummary, 'image' | 'title'> & { image?: unknown; title?: string } =
    record.question ?? record
  const { id, title = '', content = '', image, fid, end_time = 0, end_time_show = '' } = questionnaire
  const hasEnd = Number(end_time) !== 0 && end_time_show !== endless
  const survey: Survey = {
    id,
    end_time: hasEnd ? end_time : '',
    end_time_show: hasEnd ? end_time_show || String(end_time) : '',
    is_show: Number(questionnaire.is_show) || 0,
    takesNamelessAnswers: isOn(questionnaire.is_anonymous),
    takesChanges: isOn(questionnaire.is_edit_power),
    message_type: questionnaire.message_type ?? 0,
  }
  const writing = {
    ...post,
    title,
    content,
    cover: typeof image === 'string' ? image : '',
    forum: Number(fid) === 0 ? { fid: '', fname: '', tid: '', tname: '' } : post.forum,
    // The questionnaire and its post both tell it, but either may leave it out.
    isNameless: post.isNameless || isOn(questionnaire.anonymous),
    readers: {
      ...readersIn(groupOf('questionnaire', questionnaire.power_choose)),
      maybeOthers: !!post.id,
    },
    closesComments: Number(questionnaire.allow_rely ?? 1) === 0,
    takesNamelessComments: isOn(questionnaire.allow_rely_anonymous),
    survey,
  }
  // Not for a published one, whose text is always sent again with its settings.
  if (!writing.id) survey.stored = surveyTextOf(writing)
  return writing
}

/** The fields that the first step sends. */
export function surveyTextOf({ title, content, cover, forum, id, draft, survey }: Writing, isDraft = false) {
  return {
    id: survey?.id,
    title,
    content,
    image: cover,
    cover_mode: 'left_and_right',
    fid: forum.fid,
    class_id: forum.tid,
    draft: isDraft || (draft && !id) ? 1 : undefined,
  }
}

/** All that is sent of a questionnaire, as far as records tell it: they don't name those who may answer. */
export function surveyFields({ survey, ...writing }: Writing) {
  if (!survey) return {}
  const settings = settingsOf(writing, survey, survey.id ?? 0)
  return {
    ...surveyTextOf({ ...writing, survey }),
    ...settings,
    answer_department_power: undefined,
    answer_uid_power: undefined,
    // A chosen time gets seconds.
    end_time: survey.end_time_show.slice(0, 16),
  }
}

/** What the last step sends beside the byline. */
export function settingsOf(writing: Writing, survey: Survey, id: Id) {
  const { readers, closesComments } = writing
  return {
    id,
    end_time: survey.end_time,
    ...answererFields(readers),
    is_show: flag(survey.is_show === 1),
    is_anonymous: flag(survey.takesNamelessAnswers),
    is_edit_power: flag(survey.takesChanges),
    allow_rely: flag(!closesComments),
    allow_rely_anonymous: flag(writing.takesNamelessComments && !closesComments),
    message_type: survey.message_type,
  } as const
}
