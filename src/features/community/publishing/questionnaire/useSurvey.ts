import { isSameId } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { redirect, topPage } from '@/kit/navigation'
import { onPageShow, usePage } from '@/kit/page'
import { useWriting } from '../useWriting'
import { emptySurvey } from './survey'

type Step = 'questionnaire' | 'questionnaire-content' | 'questionnaire-set'

export type SurveyStep = ReturnType<typeof useSurvey>

/** A questionnaire is written in three pages, each in the place of the one before. All change the same writing. */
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

/** For the steps after the first one, which finds a questionnaire again that isn't on this phone. */
export function useLaterStep() {
  const step = useSurvey()
  onPageShow(() => step.isHere() || void step.goTo('questionnaire'))
  return step
}
