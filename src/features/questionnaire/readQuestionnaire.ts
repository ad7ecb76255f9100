import {
  getProblemList,
  getQuestionnaireDetail,
  type QuestionnaireDetail,
  type Submission,
} from '@/api/question'
import { type Id, infoOf, isOk, type Reply } from '@/api/reply'

/** A questionnaire, and its questions with the member's answers. */
export async function readQuestionnaire(
  id: Id,
): Promise<Reply<{ questionnaire: QuestionnaireDetail; sheet: Submission }>> {
  const [detail, sheet] = await Promise.all([getQuestionnaireDetail({ id }), getProblemList({ id })])
  if (!isOk(detail)) return { ...detail, data: infoOf(detail) }
  if (!isOk(sheet)) return { ...sheet, data: infoOf(sheet) }
  return { ...detail, data: { questionnaire: detail.data, sheet: sheet.data } }
}
