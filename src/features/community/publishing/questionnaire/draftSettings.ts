import { isQuestionnaire } from '@/api/recordRules'
import type { EditablePost, WritingKind } from '@/api/records'
import type { Id } from '@/api/reply'
import { keptRecord } from '@/store/keptRecord'
import { type Writing, writingOf } from '../writing'

type Settings = Pick<
  Writing,
  'readers' | 'isNameless' | 'closesComments' | 'takesNamelessComments' | 'survey'
>

/** Who may answer a questionnaire, and how: the back end keeps none of it for drafts, so the phone does. */
const settingsOfDraft = (id: Id) => keptRecord<Settings>(`survey ${id}`)

export function keepSettings(writing: Writing) {
  const { readers, isNameless, closesComments, takesNamelessComments, survey } = writing
  const settings = { readers, isNameless, closesComments, takesNamelessComments, survey }
  if (writing.draft) settingsOfDraft(writing.draft.id).put(settings)
}

/** Whether a draft has lost them, as on another phone or after a logout. */
export const lacksSettings = ({ draft }: Writing) => !!draft && !settingsOfDraft(draft.id).get()

/** A post or draft as its editor begins with it. */
export function recordedWriting(record: EditablePost, kind: WritingKind, isDraft: boolean): Writing {
  const writing = writingOf(record, kind, isDraft)
  const kept = isQuestionnaire({ kind }) && isDraft && settingsOfDraft(record.id).get()
  if (!kept || !kept.survey) return writing
  const { id, stored } = writing.survey ?? {}
  return { ...writing, ...kept, survey: { ...kept.survey, id, stored } }
}
