import { computed, ref, watch } from 'vue'
import { isAlike } from '@/api/alike'
import {
  answerProblem,
  answerProblemTwo,
  type AnsweredProblem,
  getProblemList,
  getQuestionnaireDetail,
  type QuestionnaireDetail,
  type Submission,
} from '@/api/questionnaires'
import type { Byline } from '@/api/nameless'
import { type Id, infoOf, isOk, isOn, mayBeDone, noReply, partOf, type Reply } from '@/api/reply'
import { renewShownPost } from '@/features/community/post'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { cutText } from '@/kit/format'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { phoneItem } from '@/kit/storage'
import { emit } from '@/store/events'
import { useWritingUntilSent } from '@/store/keptWriting'
import { isSame, type Known } from '@/store/mergeChanges'
import { withSpinner } from '@/ui/withSpinner'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { useByline } from '@/ui/publishing/byline'
import { sendChanges } from '@/ui/sendChanges'
import { useGoingOn } from '@/ui/useGoingOn'
import {
  type Answer,
  type Answers,
  answersIn,
  answersToSend,
  asRead,
  isChanged,
  storedAnswer,
} from './answers'

interface Filling {
  answers: Answers
  /** What was stored for the same questions. */
  before: Answers
  /** The changes that have gone out without a sure answer. */
  sent?: Partial<Answers>
  /** The questions as they were when they were answered. */
  read: Record<Id, string>
  /** Whether the member hides their name. Nothing until they have chosen. */
  anonymous?: boolean
}

/** What is kept of the answers: of a first submission, or of changes to it. */
export const answersName = (id: Id, isEdit: boolean) => `answers-${id}-${isEdit ? 'edit' : ''}`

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
  const name = answersName(id, isEdit)
  /** Whether a submission bears a name: only the phone that has sent it can tell. */
  const sentAs = phoneItem<{ time?: string; anonymous: boolean }>(`submission-${id}`)
  const last = sentAs.get()
  const wasNamed = last?.time === sheet().answer_time && last?.anonymous === false
  const mayBeHidden = isEdit && !wasNamed && (last?.anonymous || is_anonymous === '是')
  /** What the form begins with: whoever may have hidden their name goes on so. */
  const record: Filling = { answers: {}, before: {}, read: {}, anonymous: mayBeHidden || undefined }
  const { shown, open, drop } = useWritingUntilSent<Filling>()
  open(name, record)
  const filling = computed(() => shown.value ?? record)

  function answer(problem: AnsweredProblem, given: Answer = '') {
    const { answers, before, sent = {}, read } = filling.value
    const stored = storedAnswer(problem) ?? ''
    if (isSame(given, stored) && !(problem.id in sent)) return forget(problem)
    answers[problem.id] = given
    before[problem.id] ??= stored
    read[problem.id] = asRead(problem)
  }
  function forget({ id }: AnsweredProblem) {
    const { answers, before, read } = filling.value
    for (const told of [answers, before, read]) delete told[id]
  }
  watch(
    sheet,
    ({ data }) => {
      const { read } = filling.value
      const others = data.filter(problem => !isAlike(read[problem.id] ?? asRead(problem), asRead(problem)))
      others.forEach(forget)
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

  /** The questions as they are now, with what was stored. Refuses when the member has to read them again. */
  async function latest() {
    const now = await getProblemList({ id })
    if (!isOk(now)) emit('refused', page)
    else if (isChanged(sheet(), now.data)) {
      await renew()
      return noReply(changed)
    }
    return now
  }

  /** An earlier attempt may have arrived, though its answer was lost. */
  let isUncertain = false
  async function submit(is_anonymous: Byline) {
    const now = await latest()
    if (!isOk(now) || (isUncertain && now.data.answer_time)) return now
    const answer = JSON.stringify(answersToSend(now.data.data, filling.value.answers, false))
    const reply = await answerProblem({ q_id: id, is_anonymous, answer })
    if (mayBeDone(reply)) isUncertain = true
    return reply
  }

  function change(is_anonymous: Byline) {
    const { answers, before, sent } = filling.value
    const known: Known<Answers> = { first: before, sent }
    let problems: AnsweredProblem[] = []
    return sendChanges({
      known,
      own: answers,
      now: () => partOf(latest(), ({ data }) => answersIn((problems = data))),
      words: Object.fromEntries(sheet().data.map(({ id, title }) => [id, cutText(title, 12, '…')])),
      send(answers, open) {
        filling.value.sent = known.sent
        const answer = JSON.stringify(answersToSend(problems, answers, true))
        return open(answerProblemTwo)({ q_id: id, is_anonymous, answer })
      },
    })
  }

  async function send() {
    const is_anonymous = await sign()
    if (is_anonymous === undefined) return
    const reply: Reply | undefined = await withSpinner(isEdit ? change(is_anonymous) : submit(is_anonymous))
    if (!reply) return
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
