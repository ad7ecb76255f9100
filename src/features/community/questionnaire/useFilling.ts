import { computed, ref, watch } from 'vue'
import {
  answerProblem,
  getProblemList,
  getQuestionnaireDetail,
  type Problem,
  type QuestionnaireDetail,
  type Submission,
} from '@/api/questionnaires'
import { type Id, infoOf, isOk, isOn, mayBeDone, reasonOf } from '@/api/reply'
import { renewShownPost } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { phoneItem } from '@/kit/storage'
import { emit } from '@/store/events'
import { useWritingUntilSent } from '@/store/keptWriting'
import { withSpinner } from '@/ui/withSpinner'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { useByline } from '@/ui/publishing/byline'
import { useGoingOn } from '@/ui/useGoingOn'
import { type Answer, type Answers, answersToSend, asRead, isChanged } from './answers'

interface Filling {
  answers: Answers
  /** The questions as they were when they were answered. */
  read: Record<Id, string>
  /** Whether the member hides their name. Nothing until they have chosen. */
  anonymous?: boolean
}

/** What is kept of the answers. Changes belong to one submission, which is known by its time. */
export const answersName = (id: Id, { answer_time }: Submission) => `answers-${id}-${answer_time ?? ''}`

const changed = '问卷有修改，请核对后再提交'

/**
 * The answers that a member gives to a questionnaire, or changes. The phone keeps them until they are sent. `renew` asks
 * for the questions anew.
 */
export function useFilling(
  id: Id,
  { thread, is_anonymous }: QuestionnaireDetail,
  sheet: () => Submission,
  renew: () => unknown,
) {
  const page = usePage()
  const isEdit = !!page.query.edit
  const name = answersName(id, sheet())
  /** Whether a submission bears a name: only the phone that has sent it can tell. */
  const sentAs = phoneItem<{ time?: string; anonymous: boolean }>(`submission-${id}`)
  const last = sentAs.get()
  const wasNamed = last?.time === sheet().answer_time && last?.anonymous === false
  const mayBeHidden = isEdit && !wasNamed && (last?.anonymous || is_anonymous === '是')
  /** What the form begins with: whoever may have hidden their name goes on so. */
  const record: Filling = { answers: {}, read: {}, anonymous: mayBeHidden || undefined }
  const { shown, open, drop } = useWritingUntilSent<Filling>()
  open(name, record)
  const filling = computed(() => shown.value ?? record)

  function answer(problem: Problem, given: Answer = '') {
    filling.value.answers[problem.id] = given
    filling.value.read[problem.id] = asRead(problem)
  }
  watch(
    sheet,
    ({ data }) => {
      const { answers, read } = filling.value
      const others = data.filter(problem => (read[problem.id] ?? asRead(problem)) !== asRead(problem))
      for (const { id } of others) for (const told of [answers, read]) delete told[id]
      if (others.length) toast(changed)
    },
    { immediate: true },
  )

  const takesNameless = ref(is_anonymous === '是')
  const { sign, ...byline } = useByline(
    () => ({ chosen: filling.value.anonymous, mayHide: takesNameless.value }),
    hides => void (filling.value.anonymous = hides),
    async () => {
      const reply = await getQuestionnaireDetail({ id })
      if (isOk(reply)) takesNameless.value = reply.data.is_anonymous === '是'
      return reply
    },
  )

  const goOn = useGoingOn()
  async function noteName(anonymous: boolean) {
    const reply = await getProblemList({ id })
    if (isOk(reply)) sentAs.set({ time: reply.data.answer_time, anonymous })
  }
  function sent(isAnonymous: boolean) {
    void noteName(isAnonymous)
    void renewShownPost(thread)
    drop(name)
    void goOn(() => redirect(toAddress('/packageB/question/answer', { id })))
  }

  /** An earlier attempt may have arrived, though nobody was told so. */
  let isUncertain = false

  async function send() {
    const is_anonymous = await sign()
    if (is_anonymous === undefined) return
    const now = await withSpinner(getProblemList({ id }))
    if (!isOk(now)) {
      toast(reasonOf(now))
      return emit('refused', page)
    }
    if (isUncertain && !isEdit && now.data.answer_time) return sent(isOn(is_anonymous))
    if (isChanged(sheet(), now.data)) {
      await renew()
      return toast(changed)
    }
    const { answers } = filling.value
    const reply = await withSpinner(
      answerProblem({
        q_id: id,
        is_anonymous,
        answer: JSON.stringify(answersToSend(now.data.data, answers, isEdit)),
        is_edit: isEdit ? 1 : undefined,
      }),
    )
    if (mayBeDone(reply)) isUncertain = true
    if (!isOk(reply)) {
      tellWhy(reply)
      // The questionnaire may be closed by now.
      return void renewShownPost(thread)
    }
    toast(infoOf(reply))
    sent(isOn(is_anonymous))
  }

  return { filling, record, isEdit, wasNamed, answer, ...byline, send }
}
