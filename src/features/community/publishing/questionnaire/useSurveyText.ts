import { useIsOnTop, usePage } from '@/kit/page'
import { isOk, lostReply, mayBeDone, wordsOf } from '@/api/reply'
import { addQuestionnaire } from '@/api/questionnaires'
import { renewShownPost } from '@/features/community/post'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { singly } from '@/ui/singly'
import { findArrived, idsBefore } from '../findArrived'
import { mayLackForum } from '../lacksForum'
import { mayReplace, noteSaved } from '../replacing'
import type { Publishing } from '../usePublish'
import { rightsFor } from '../settings/rightsFor'
import { bodyOf } from '../writing'
import { keepSettings } from './draftSettings'
import { surveyTextOf } from './survey'
import type { SurveyStep } from './useSurvey'

/** The first step: title, description, cover and forum. They are stored before the next step opens. */
export function useSurveyText(step: SurveyStep): Publishing {
  const { writing, survey, settle, noteSending, isSending, holdWhile, goTo } = step
  const store = useStore()
  const page = usePage()
  const isOnTop = useIsOnTop()
  // Loads the rights for the last step ahead, so that its rows don't move when they come.
  void rightsFor(writing)

  async function save(text: ReturnType<typeof surveyTextOf>, isDraft: boolean) {
    if (isDraft && !survey.id) {
      const body = bodyOf(writing, isDraft)
      const before = await idsBefore(writing, body)
      if (!before) return lostReply
      noteSending(body, before)
    } else if (writing.id || writing.draft) noteSending(bodyOf(writing, !writing.id))
    return addQuestionnaire(text)
  }

  /** Sends the text if it has changed. Tells whether the back end has it. */
  async function send(isDraft: boolean) {
    // A draft that got no answer may have been saved all the same.
    await findArrived(writing)
    survey.id ??= writing.draft?.id
    const text = surveyTextOf(writing, isDraft)
    if (!isDraft && JSON.stringify(text) === JSON.stringify(survey.stored)) return true
    if (!isDraft && !(isOnTop.value && (await mayLackForum(writing)))) return false
    if (!(await mayReplace(step, isOnTop))) return false
    const reply = await save(surveyTextOf(writing, isDraft), isDraft)
    if (!mayBeDone(reply)) writing.unanswered = undefined
    // An answer to an edit may leave out what is known.
    const id = (isOk(reply) && reply.data?.id) || survey.id
    if (!isOk(reply) || !id) {
      if (isOnTop.value) tellWhy(reply)
      else toast(wordsOf(reply))
      return false
    }
    survey.id = id
    if (isDraft && !writing.id) writing.draft = { id, status: 3 }
    // Not for a published one: no record has it, so it would count as a change that was never sent.
    if (!writing.id) survey.stored = surveyTextOf(writing)
    // In a published questionnaire the new text shows from now on, even if its settings are never sent.
    if (writing.id) void renewShownPost(writing.id)
    if (writing.draft) settle()
    if (isDraft) keepSettings(writing)
    void noteSaved(step)
    if (isDraft || !writing.id) toast(wordsOf(reply))
    return true
  }

  async function attempt(isDraft = false) {
    const problem = !writing.title ? '请输入标题' : !writing.content ? '请输入描述内容' : ''
    if (problem) toast(problem)
    return !problem && !isSending.value && holdWhile(page, () => send(isDraft))
  }

  return {
    isBusy: isSending,
    publish: singly(async () => {
      if (await attempt()) await goTo(writing.id ? 'questionnaire-set' : 'questionnaire-content')
    }),
    async saveDraft() {
      const isSaved = await attempt(true)
      if (isSaved) void store.updateUserInfo({ force: true })
      return isSaved
    },
  }
}
