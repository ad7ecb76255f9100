import { isSameId } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { redirect, topPage } from '@/kit/navigation'
import { onPageShow, usePage } from '@/kit/page'
import { useWriting } from '../useWriting'
import { emptySurvey } from './survey'

type Step = 'questionnaire' | 'questionnaire-content' | 'questionnaire-set'

export type SurveyStep = ReturnType<typeof useSurvey>

/** A step of writing a questionnaire. Each of the three pages replaces the one before; all change the same writing. */
export function useSurvey() {
  const page = usePage()
  const opened = useWriting(11)
  const { survey = emptySurvey() } = opened.writing

  async function goTo(step: Step) {
    opened.keep()
    if (topPage.value === page)
      await redirect(
        toAddress(`/packageE/publish/questionnaire/${step}`, {
          ...page.query,
          qid: survey.id ?? page.query.qid,
        }),
      )
  }
  const isHere = () => !!survey.id && isSameId(survey.id, page.query.qid ?? survey.id)
  return { ...opened, survey, isHere, goTo }
}

/** For the later steps. Without a copy on the phone they lead back to the first, which can find the questionnaire. */
export function useLaterStep() {
  const step = useSurvey()
  onPageShow(() => step.isHere() || void step.goTo('questionnaire'))
  return step
}
