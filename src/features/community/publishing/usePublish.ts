import { type Ref, ref, shallowRef } from 'vue'
import { isQuestion, wantsAnswers } from '@/api/recordRules'
import { useIsOnTop, usePage } from '@/kit/page'
import { type BountyOrder, type QuestionFields, sendQuestion } from '@/api/questions'
import { sendThread, type ThreadFields } from '@/api/publishing'
import type { Byline } from '@/api/nameless'
import { infoOf, isOk, isOn, type Reply, wordsOf } from '@/api/reply'
import { findPaid } from '@/features/shop/payment'
import { toast } from '@/kit/dialogs'
import { useAi } from '@/store/ai'
import { useStore } from '@/store/root'
import { draftByline } from '@/ui/publishing/byline'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { plainText } from './bodyText'
import { deliver, mayGoOut } from './deliver'
import { lacksForum, mayLackForum } from './lacksForum'
import { bountyOf, payBounty } from './question/payBounty'
import { lacksReaders } from './readers'
import { useGoingOn } from '@/ui/useGoingOn'
import { noteSaved, sentFields } from './replacing'
import { usePostByline } from './usePostByline'
import { usePublished } from './usePublished'
import type { OpenWriting } from './useWriting'
import { bodyOf, signed, unsentPart } from './writing'

/** The answer to what was sent. A question may first need the payment of its bounty. */
type Sent = { info?: string; needPay?: undefined } | BountyOrder | undefined
const orderIn = (reply: Reply<Sent>) =>
  isOk(reply) && reply.data && 'orderId' in reply.data && isOn(reply.data.needPay) ? reply.data : undefined

/** What `EditorPage` needs to publish and save. */
export interface Publishing {
  /** True also while the member is asked something, and after the sending until the page has gone. */
  isBusy: Ref<boolean>
  /** Set while the AI suggests a forum and a topic. Call it with whether to publish. */
  suggesting?: Ref<((publishes: boolean) => void) | undefined>
  publish: () => Promise<unknown>
  /** Tells whether the draft was saved. */
  saveDraft: () => Promise<boolean>
}

/** Publishes a writing or saves it as a draft. `check` says in words what is missing. */
export function usePublish(
  opened: OpenWriting,
  check: (isDraft: boolean) => string | undefined = () => undefined,
): Publishing {
  const { writing, settle } = opened
  const store = useStore()
  const page = usePage()
  const published = usePublished(opened)
  const goOn = useGoingOn()
  const { sign } = usePostByline(opened)
  const bylineFor = (isDraft: boolean) => (isDraft ? draftByline(writing.isNameless) : sign())
  const isBusy = ref(false)
  const suggesting = shallowRef<(publishes: boolean) => void>()
  const isHere = useIsOnTop()

  async function askForPlace() {
    const ai = useAi()
    const mayBeSuggested =
      !wantsAnswers(writing) && ai.tabRecommend && ai.getAiPower('tag') && plainText(writing)
    const isComplete = writing.forum.fid && writing.topic
    if (mayBeSuggested && !isComplete && (lacksForum(writing) || !writing.draft)) {
      const publishes = await new Promise<boolean>(resolve => (suggesting.value = resolve))
      suggesting.value = undefined
      if (!publishes) return false
    }
    return mayLackForum(writing)
  }

  /** What went out last. */
  let last: (ThreadFields & QuestionFields) | undefined
  function send(body: ThreadFields & QuestionFields) {
    last = body
    return deliver<Sent>(opened, body, {
      fields: sentFields,
      // Only posts can be reviewed by hand, so for a review a question is sent as a post.
      send: () =>
        isQuestion(writing) && !isOn(body.artificial)
          ? sendQuestion<QuestionFields>(body)
          : sendThread<ThreadFields>(body),
    })
  }

  async function attempt(isDraft: boolean, agreed: Byline): Promise<Reply<Sent> | undefined> {
    const isReady = await mayGoOut(opened, isDraft, isHere)
    if (isReady !== true) return isReady
    // By now the name may be hidden from another phone.
    const byline = isOn(agreed) === writing.isNameless ? agreed : await bylineFor(isDraft)
    return byline === undefined ? undefined : send(signed(bodyOf(writing, isDraft), byline))
  }

  /** Tells whether the back end has taken it. */
  async function trySending(isDraft: boolean) {
    const problem = unsentPart(writing) ?? check(isDraft) ?? (isDraft ? undefined : lacksReaders(writing))
    if (problem) toast(problem)
    if (problem || isBusy.value || opened.isSending.value) return false
    isBusy.value = true
    const byline = isDraft || (await askForPlace()) ? await bylineFor(isDraft) : undefined
    const isWanted = byline !== undefined && (isDraft || !!(await findPaid([bountyOf(opened)])))
    // Whoever has left before it went out may have thought better of it.
    const goesOut = isWanted && isHere.value
    if (isWanted && !goesOut) toast('内容已保留，还没有发布')
    const reply = goesOut ? await opened.holdWhile(page, () => attempt(isDraft, byline)) : undefined
    if (reply && isOk(reply)) {
      const order = orderIn(reply)
      if (isDraft && !writing.id) saved()
      else if (order) {
        if (!isHere.value) toast('悬赏还没有支付，问题尚未发布')
        goOn(() => payBounty(order, opened).finally(() => (isBusy.value = false)))
      } else {
        toast(infoOf(reply) || '发布成功')
        published(infoOf(reply))
      }
      return true
    }
    isBusy.value = false
    if (reply) refused(reply, isDraft)
    return false
  }

  function refused(reply: Reply, isDraft: boolean) {
    if (!isHere.value) return toast(`未能${isDraft ? '保存' : '发布'}，内容已保留：${wordsOf(reply)}`)
    const sent = last
    const review = sent && {
      async handIn() {
        isBusy.value = true
        const reply = await send({ ...sent, artificial: 1 })
        // After a success nothing more is sent until the page has gone.
        isBusy.value = isOk(reply)
        return reply
      },
      handedIn: () => published(''),
    }
    // A review takes no bounty: the one that is promised now would get lost, and so would the one promised so far.
    const hasBounty = [writing.selectedReward, writing.promised].some(reward => Number(reward?.score))
    tellWhy(reply, isDraft || hasBounty ? undefined : review)
  }

  function saved() {
    toast('保存草稿成功')
    void store.updateUserInfo({ force: true })
    settle()
    void noteSaved(opened)
    isBusy.value = false
  }

  return {
    isBusy,
    suggesting,
    publish: () => trySending(false),
    // It may turn out to be published already: then the editor is left for its page.
    saveDraft: async () => (await trySending(true)) && !writing.id,
  }
}
