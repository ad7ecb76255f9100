import { computed, nextTick, reactive } from 'vue'
import { getUserScoreAnswer, type LookPayment, setLook } from '@/api/questions'
import { threadInfo } from '@/api/posts'
import { isQuestion } from '@/api/recordRules'
import type { PostRecord } from '@/api/records'
import { type Id, isLost, isOk, isOn, needsLogin, okReply, partOf, reasonOf, type Reply } from '@/api/reply'
import { ask, toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'
import { backOrHome } from '@/store/wayfinding'
import { withSpinner } from '@/ui/withSpinner'
import { sendChanges } from '@/ui/sendChanges'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import { hasWallets, lookFields, lookForm, type LookKind, lookKinds, lookProblem } from './lookRules'

/** A question, missing unless its asker may open an answer to others, and the ways in which those can pay. */
interface Look {
  post?: PostRecord
  payment: LookPayment
}

export async function loadLook(tid: Id): Promise<Reply<Look>> {
  const [question, payment] = await Promise.all([threadInfo({ thread_id: tid }), getUserScoreAnswer({ tid })])
  // After an expired login the question still comes, but doesn't say that it is the member's own.
  const missing = [question, payment].find(reply => isLost(reply) || needsLogin(reply))
  if (missing && !isOk<unknown>(missing)) return missing
  const post = isOk(question) ? question.data : undefined
  const isAllowed = post?.answer && isQuestion(post) && isOn(post.answer.can_set_look)
  if (!isAllowed) return okReply({ payment: {} })
  // A site may have no points, and refuse to name their kinds.
  return okReply({ post, payment: isOk(payment) ? payment.data : {} })
}

/** The form for what others pay to read the accepted answer. Nothing changes until it is confirmed. */
export function useLook({ post, payment }: Look) {
  const { config } = useInit()
  const goOn = useGoingOn()
  if (!post) {
    toast('非法操作')
    goOn(backOrHome)
  }

  const kinds = computed(() => lookKinds(payment, config))
  const formOf = (look: Look) => ({ look: lookForm(look.post ?? {}, look.payment, kinds.value) })
  const known = { first: formOf({ post, payment }) }
  const own = reactive(formOf({ post, payment }))

  async function choose(kind?: LookKind) {
    const { look } = own
    const before = look.kind
    look.kind = kind
    if (kind === 'points') look.amount = Math.trunc(look.amount ?? 0) || undefined
    if (kind !== 'tokens' || hasWallets(payment)) return
    // The tap has already marked the new choice. It has to be drawn once, or the mark wouldn't go back.
    await nextTick()
    look.kind = before
    const content = `您和已采纳的回答用户都激活钱包后，才能设置围观费用为${config.token_name}`
    await ask({ content, cancelText: '取消', confirmText: '我知道了' })
  }

  return {
    post,
    kinds,
    form: computed(() => own.look),
    kind: computed({ get: () => own.look.kind, set: choose }),
    hint: computed(() => {
      const limits = config.questionConfig ?? {}
      const isSum = own.look.kind === 'tokens'
      const least = (isSum ? limits.vyapi_question_look_money_min : limits.vyapi_question_look_score_min) ?? 0
      const most = (isSum ? limits.vyapi_question_look_money_max : limits.vyapi_question_look_score_max) ?? 0
      return Number(most) ? `请输入${least}~${most}之间的${isSum ? '数值' : '整数'}` : ''
    }),

    confirm: singly(async () => {
      const problem = lookProblem(own.look)
      if (problem || !post) return toast(problem ?? '')
      const { id: tid } = post
      const reply = await withSpinner(
        sendChanges({
          known,
          own,
          words: { look: '围观费用' },
          now: () => partOf(loadLook(tid), formOf),
          send: ({ look }, open) => open(setLook)({ tid, ...lookFields(look) }),
        }),
      )
      if (!reply) return
      if (!isOk(reply)) return toast(reasonOf(reply))
      toast(own.look.isOpen ? '设置成功!' : '关闭成功!')
      goOn(backOrHome)
    }),
  }
}
