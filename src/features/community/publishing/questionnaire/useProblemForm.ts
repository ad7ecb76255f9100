/*
 * Loads, keeps and stores one question of a questionnaire. A new question begins at once, an
 * existing one only after load has fetched it; either way the form lives in a kept copy. Saving
 * checks the form, sends it as an addition or as changes, and drops the copy only on success. Then
 * the list is shown again, or merely reloaded if the member has moved on.
 */
import { shallowRef } from 'vue'
import { isOk, okReply, partOf, wordsOf } from '@/api/reply'
import { addProblem, addProblemTwo, getProblemDetail, getProblemList } from '@/api/questionnaires'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { back, pageStack, prePage, redirect, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useWritingUntilSent } from '@/store/keptWriting'
import type { Known } from '@/store/mergeChanges'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { doOnce } from '@/ui/doOnce'
import { sendChanges } from '@/ui/sendChanges'
import { singly } from '@/ui/singly'
import { withSpinner } from '@/ui/withSpinner'
import {
  emptyProblem,
  flawOf,
  type ProblemForm,
  problemFormOf,
  problemKinds,
  problemFields,
} from './problemForm'
import type { ProblemListHost } from './useProblemList'

interface ProblemDraft {
  form: ProblemForm
}
const words: Record<keyof ProblemForm, string> = {
  title: '题目',
  image: '图片',
  isRequired: '是否必填',
  isMultiple: '是否多选',
  options: '选项',
  score: '最高分',
}

/** The form of a question: a new one, or the one whose id is in the address. The phone keeps it until it is stored. */
export function useProblemForm() {
  const page = usePage()
  const { qid = '', id, type = '' } = page.query
  const list = prePage<ProblemListHost>()
  // An unknown or missing type in the address counts as a choice question.
  const kind = problemKinds.find(kind => kind === type) ?? '选择题'
  // A new question is kept by its kind, an existing one by its id: in questionnaire 5 these are
  // "problem-5-问答题" and "problem-5-12". So half-written questions of different kinds don't replace
  // each other.
  const name = `problem-${qid}-${id ?? kind}`
  const kept = useWritingUntilSent<ProblemDraft>()
  const begun = shallowRef<ProblemDraft>()
  let known: Known<ProblemForm> = {}
  /** The question as the back end has it; nothing for a new one. */
  const original = shallowRef<ProblemForm>()

  // The kept copy may hold unsaved input from before, so the form shown can differ from the one
  // passed in. The first version is remembered for send, which needs it to tell what the member
  // has changed.
  function begin(form = emptyProblem()) {
    const clashes = kept.open(name, { form })
    if (clashes.length) toast('这道题已在别处修改，这里是您未保存的内容')
    begun.value = kept.writing.value
    known = { first: kept.first.value.form }
  }
  if (!id) begin()

  async function send({ form }: ProblemDraft) {
    // Lists the ids of the questions that exist. The open list answers without a request when
    // isSure is set; otherwise, or without such a list, the back end is asked.
    const traces = async (isSure: boolean) =>
      isSure && list?.ids
        ? okReply(list.ids())
        : partOf(getProblemList({ id: qid }), ({ data }) => data.map(({ id }) => id))
    const reply = await (id
      ? sendChanges({
          known,
          own: form,
          words,
          // Fetches the question anew, in the shape of the form, so that it can be compared with
          // the member's own version.
          now: () => partOf(getProblemDetail({ id }), problemFormOf),
          send: (form, open) => open(addProblemTwo)({ id, q_id: qid, ...problemFields(form, kind) }),
        })
      : doOnce(`question in ${qid}`, {
          traces,
          isHarmless: true,
          send: () => addProblem({ q_id: qid, ...problemFields(form, kind) }),
        }))
    // The last one is there, and the member wants no other.
    if (!reply) return void list?.reload?.()
    // Returns before the copy is dropped, so nothing written is lost on a failure.
    if (!isOk(reply)) return tellWhy(reply)
    toast(wordsOf(reply))
    kept.drop(name)
    // The member has opened another page meanwhile, so there is no navigation.
    if (topPage.value !== page) void list?.reload?.()
    else if (pageStack.value.at(-2)?.route.endsWith('/questionnaire-content')) await back()
    // After a login on the way the list is no longer open.
    else await redirect(toAddress('/packageE/publish/questionnaire/questionnaire-content', { qid }))
  }

  // Does nothing until begin has run, which for an existing question means after load. A flaw is
  // shown and nothing is sent.
  const save = singly(async () => {
    if (!begun.value) return
    const flaw = flawOf(begun.value.form, kind)
    return flaw ? toast(flaw) : withSpinner(send(begun.value))
  })

  return {
    kind,
    id,
    begun,
    original,
    save,

    async load() {
      const reply = await getProblemDetail({ id: id ?? '' })
      if (!isOk(reply)) return reply
      original.value = problemFormOf(reply.data)
      begin(original.value)
      return reply
    },
  }
}
