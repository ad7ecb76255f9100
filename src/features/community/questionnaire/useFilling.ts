import { computed } from 'vue'
import {
  answerProblem,
  getProblemList,
  type QuestionnaireDetail,
  type Submission,
} from '@/api/questionnaires'
import { type Id, infoOf, isLost, isOk, wordsOf } from '@/api/reply'
import { renewShownPost } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { phoneItem } from '@/kit/storage'
import { useWritingUntilSent } from '@/store/keptWriting'
import { withSpinner } from '@/ui/withSpinner'
import { tellRefusal } from '@/ui/tellRefusal'
import { checkContentViolation } from '@/ui/publishing/contentViolation'
import { useGoingOn } from '@/ui/useGoingOn'
import { type Answers, answersToSend } from './answers'

interface Filling {
  answers: Answers
  anonymous: boolean
}

/** The answers that a member gives to a questionnaire, or changes. The phone keeps them until they are sent. */
export function useFilling(
  id: Id,
  { thread }: QuestionnaireDetail,
  { data: problems, answer_time }: Submission,
) {
  const isEdit = !!usePage().query.edit
  // `answer_time` is in the name, as changes belong to one submission.
  const name = `answers-${id}-${answer_time ?? ''}`
  // Only the phone knows whether the submission was anonymous. Without this a change would add the member's name.
  const wasAnonymous = phoneItem<boolean>(`anonymous-${id}`)
  const empty: Filling = { answers: {}, anonymous: isEdit && !!wasAnonymous.get() }
  const { writing, open, drop } = useWritingUntilSent<Filling>()
  open(name, empty)
  /** What the form shows. It stays after the sending, when the phone no longer keeps the answers. */
  const filling = computed<Filling>(before => writing.value ?? before ?? empty)

  const goOn = useGoingOn()
  function sent() {
    wasAnonymous.set(filling.value.anonymous)
    void renewShownPost(thread)
    drop(name)
    void goOn(() => redirect(toAddress('/packageB/question/answer', { id })))
  }

  /** An earlier attempt may have arrived, though its answer was lost. */
  let isUncertain = false
  async function hasArrived() {
    if (!isUncertain || isEdit) return false
    const sheet = await getProblemList({ id })
    return isOk(sheet) && !!sheet.data.answer_time
  }

  async function send() {
    const { answers, anonymous } = filling.value
    const reply = await withSpinner(
      answerProblem({
        q_id: id,
        is_anonymous: anonymous ? 1 : 0,
        answer: JSON.stringify(answersToSend(problems, answers, isEdit)),
        is_edit: isEdit ? 1 : undefined,
      }),
    )
    if (isLost(reply)) isUncertain = true
    if (isOk(reply)) toast(infoOf(reply))
    else if (isLost(reply) || !(await hasArrived())) {
      if (checkContentViolation(reply)) return
      tellRefusal(wordsOf(reply))
      // The questionnaire may be closed by now.
      return void renewShownPost(thread)
    }
    sent()
  }

  return { filling, send }
}
