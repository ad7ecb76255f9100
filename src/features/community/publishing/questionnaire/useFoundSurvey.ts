import { ref } from 'vue'
import { threadInfo } from '@/api/posts'
import { userDraftDetail } from '@/api/publishing'
import { getQuestionnaireDetail } from '@/api/questionnaires'
import type { EditablePost } from '@/api/records'
import { infoOf, isOk, noReply } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { handOver } from '@/store/opened'
import { useGoingOn } from '@/ui/useGoingOn'
import type { SurveyStep } from './useSurvey'

/** Finds the questionnaire in the address when the phone has no copy, as after a logout or once it is published. */
export function useFoundSurvey({ writing, survey, isHere }: SurveyStep) {
  const { route, query } = usePage()
  const goOn = useGoingOn()

  const isElsewhere = ref(!!query.qid && !isHere() && !writing.title && !writing.content)

  async function find() {
    const { qid = '' } = query
    const reply = await getQuestionnaireDetail({ id: qid })
    if (!isOk(reply)) return reply
    const { title, content, image: cover, thread } = reply.data
    const isPublished = !!Number(thread)
    const record = isPublished
      ? await threadInfo({ thread_id: thread })
      : await userDraftDetail({ id: qid, type: 'question' })
    if (isOk<EditablePost>(record)) {
      // Opened anew as a post or draft, whose record also has the forum and the readers.
      handOver('edited post', record.data)
      const opening = isPublished ? { edit: 1, id: thread } : { draft: 2, id: qid }
      goOn(() => redirect(toAddress(`/${route}`, opening)))
      return reply
    }
    if (isPublished) return noReply(infoOf(record) || '该帖子已被删除')
    // The questionnaire was never saved as a draft, so the member has to choose a forum again.
    Object.assign(writing, { title, content, cover })
    survey.id = qid
    isElsewhere.value = false
    return reply
  }

  return { isElsewhere, find }
}
