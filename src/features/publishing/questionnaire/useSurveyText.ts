import { ref } from 'vue'
import { threadInfo, userDraftDetail } from '@/api/com'
import { addQuestionnaire, getQuestionnaireDetail } from '@/api/question'
import type { EditablePost } from '@/api/records'
import { infoOf, isOk } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useStore } from '@/store/root'
import { singly } from '@/ui/singly'
import { checkContentViolation } from '@/ui/publishing/moderation'
import { findArrived } from '../findArrived'
import { mayLackForum } from '../lacksForum'
import type { Publishing } from '../usePublish'
import { useGoingOn } from '../usePublished'
import { bodyOf } from '../writing'
import { textOf } from './survey'
import { useSurvey } from './useSurvey'

/** The first step: title, description, cover and forum. The back end has them before the next one. */
export function useSurveyText() {
  const { route, query } = usePage()
  const store = useStore()
  const goOn = useGoingOn()
  const { writing, survey, settle, isHere, goTo } = useSurvey()
  const isBusy = ref(false)

  /** This phone has no copy of the one in the address: it was published, or the member had logged out. */
  const isElsewhere = ref(!!query.qid && !isHere() && !writing.title && !writing.content)

  async function find() {
    const { qid = '' } = query
    const reply = await getQuestionnaireDetail({ id: qid })
    if (!isOk(reply)) return reply
    const { title, content, image: cover, thread } = reply.data
    const isPublished = Number(thread) !== 0
    const record = isPublished
      ? await threadInfo({ thread_id: thread })
      : await userDraftDetail({ id: qid, type: 'question' })
    if (isOk<EditablePost | null>(record) && record.data) {
      // A post or a draft names its forum and its readers, too.
      store.reEditMyPost = record.data
      const opening = isPublished ? { edit: 1, id: thread } : { draft: 2, id: qid }
      goOn(() => redirect(toAddress(`/${route}`, opening)))
    } else if (isPublished) return { ...record, msg: 'error', data: infoOf(record) || '该帖子已被删除' }
    else {
      Object.assign(writing, { title, content, cover })
      survey.id = qid
      isElsewhere.value = false
    }
    return reply
  }

  /** Tells whether the back end has the text as it is now. */
  async function send(isDraft: boolean) {
    // A draft that was saved without an answer may be there all the same.
    await findArrived(writing).catch(() => {})
    survey.id ??= writing.draft?.id
    const text = textOf(writing, isDraft)
    if (!isDraft && JSON.stringify(text) === JSON.stringify(survey.stored)) return true
    if (!(await mayLackForum(writing))) return false
    if (isDraft && !survey.id) writing.unanswered = { body: bodyOf(writing, true), time: Date.now() }
    const reply = await addQuestionnaire(text).catch(() => false as const)
    if (reply) writing.unanswered = undefined
    if (!isOk(reply)) {
      if (!checkContentViolation(reply)) toast(infoOf(reply) || '网络繁忙')
      return false
    }
    survey.id = reply.data.id
    if (isDraft && !writing.id) writing.draft = { id: reply.data.id, status: 3 }
    survey.stored = textOf(writing)
    if (writing.draft) settle()
    if (isDraft || !writing.id) toast(infoOf(reply))
    return true
  }

  async function attempt(isDraft = false) {
    const problem = !writing.title ? '请输入标题' : !writing.content ? '请输入描述内容' : ''
    if (problem) toast(problem)
    if (problem || isBusy.value) return false
    isBusy.value = true
    const isSent = await send(isDraft)
    isBusy.value = false
    return isSent
  }

  const publishing: Publishing = {
    isBusy,
    publish: singly(async () => {
      if (await attempt()) await goTo(writing.id ? 'questionnaire-set' : 'questionnaire-content')
    }),
    async saveDraft() {
      const isSaved = await attempt(true)
      if (isSaved) void store.updateUserInfo({ force: true })
      return isSaved
    },
  }

  return {
    writing,
    publishing,
    isElsewhere,
    find,
  }
}
