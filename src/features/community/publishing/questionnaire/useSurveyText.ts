import { useIsOnTop, usePage } from '@/kit/page'
import { type Id, isOk, type Reply, wordsOf } from '@/api/reply'
import { addQuestionnaire } from '@/api/questionnaires'
import { renewShownPost } from '@/features/community/post'
import { toast } from '@/kit/dialogs'
import { useStore } from '@/store/root'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { isSame } from '@/store/mergeChanges'
import { singly } from '@/ui/singly'
import { deliver, findArrived, mayGoOut } from '../deliver'
import { mayLackForum } from '../lacksForum'
import { noteSaved } from '../replacing'
import type { Publishing } from '../usePublish'
import { usePublished } from '../usePublished'
import { rightsFor } from '../settings/rightsFor'
import { bodyOf } from '../writing'
import { keepSettings } from './draftSettings'
import { surveyTextOf } from './survey'
import type { SurveyStep } from './useSurvey'

/** The first step: title, description, cover and forum. They are stored before the next step opens. */
export function useSurveyText(step: SurveyStep): Publishing {
  const { writing, survey, settle, isSending, holdWhile, goTo } = step
  const store = useStore()
  const page = usePage()
  const isOnTop = useIsOnTop()
  const published = usePublished(step)
  // Loads the rights for the last step ahead, so that its rows don't move when they come.
  void rightsFor(writing)

  function save(isDraft: boolean): Promise<Reply<{ id?: Id } | undefined>> {
    const send = () => addQuestionnaire(surveyTextOf(writing, isDraft))
    const { id, draft } = writing
    // Without either, nobody sees it yet.
    if (!id && !draft && !isDraft) return send()
    return deliver<{ id?: Id } | undefined>(step, bodyOf(writing, !id), { fields: surveyTextOf, send })
  }

  function tellPublished() {
    toast('发布成功')
    published('')
  }

  /** Sends the text if it has changed. Tells whether the back end has it. */
  async function send(isDraft: boolean) {
    const text = surveyTextOf(writing, isDraft)
    if (!isDraft && !writing.unanswered && isSame(text, survey.stored)) return true
    if (!isDraft && !(isOnTop.value && (await mayLackForum(writing)))) return false
    const isReady = await mayGoOut(step, isDraft, isOnTop)
    if (!isReady) return false
    if (isReady !== true && isOk(isReady) && writing.id) {
      if (isDraft) tellPublished()
      return !isDraft
    }
    survey.id ??= writing.draft?.id
    const reply = isReady === true ? await save(isDraft) : isReady
    // An answer to an edit may leave out what is known. A draft may have arrived without one.
    if (isOk(reply) && !reply.data?.id && !survey.id) await findArrived(step)
    const id = (isOk(reply) && reply.data?.id) || (survey.id ?? writing.draft?.id)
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
    if (isDraft || !writing.id) toast(wordsOf(reply) || '保存成功')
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
