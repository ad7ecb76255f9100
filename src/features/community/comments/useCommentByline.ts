import { type Ref, ref } from 'vue'
import { isNamed } from '@/api/nameless'
import { isQuestion } from '@/api/recordRules'
import type { CommentRecord, PostRecord } from '@/api/records'
import { isLost, isOk, isOn, lostReply, okReply } from '@/api/reply'
import type { CommentDraft } from '@/features/community/comment-box'
import { ignoreGone } from '@/api/session'
import { toast } from '@/kit/dialogs'
import { stayed } from '@/kit/navigation'
import { keptRecord } from '@/store/keptRecord'
import { noByline, useByline } from '@/ui/publishing/byline'
import { withSpinner } from '@/ui/withSpinner'
import { hidNameIn, takesNameless } from './commentRules'
import type { CommentSource } from './commentSource'
import type { CommentTarget, CommentWriting } from './useSendComment'

type Newest = ReturnType<CommentSource['newest']>

/** Under which name a member comments. Whoever has hidden theirs on a post once goes on hidden there. */
export function useCommentByline(
  { source, post }: Pick<CommentWriting, 'source' | 'post'>,
  draft: Ref<CommentDraft | undefined>,
) {
  /** Whether the member has commented here without their name. Nothing when that didn't come. */
  const hidBefore = ref<boolean>()
  let looking: Promise<unknown> | undefined
  /** Beside the newest comments, the phone knows of older ones that it has sent. */
  const sentHidden = () => keptRecord<true>(`nameless ${source.name}`)

  /** Looks among the newest comments, and on the floor of the answered one; `newest` are those beside the new one. */
  async function lookBack({ comment, head }: CommentTarget, newest: Newest) {
    const hasSentHidden = !!sentHidden().get()
    hidBefore.value = hasSentHidden
    // Below an activity nobody can hide their name, below a question only who has asked it.
    if (hasSentHidden || !source.post || isQuestion(post())) return
    const floor = head ?? comment
    const found = await Promise.all([newest, ...(floor ? [source.newest(), source.one(floor.id)] : [])])
    const hasHidden = found.some(
      reply => isOk<CommentRecord[] | CommentRecord>(reply) && hidNameIn([reply.data].flat()),
    )
    // The answer for a box that was open before may come last.
    hidBefore.value ||= hasHidden || (found.some(isLost) ? undefined : false)
  }

  /** The byline of the comment in the box, or of one that is on its way. */
  const bylineOf = (written: () => CommentDraft | undefined) =>
    useByline(
      () => {
        const { is_me, is_del_thread } = post()
        const mayHide = source.post ? takesNameless(post()) : false
        const isMine = isOn(is_me) || isOn(is_del_thread)
        // Below an anonymous post everybody begins without a name.
        const goesOn = !isNamed(post()) && (!!mayHide || isMine)
        return { chosen: written()?.nameLess, wasHidden: goesOn || (hidBefore.value ?? mayHide), mayHide }
      },
      hides => {
        const comment = written()
        if (comment) comment.nameLess = hides
      },
      async () => {
        const reply = (await source.post?.()) ?? okReply({})
        if (isOk<Partial<PostRecord>>(reply)) {
          const { is_me, is_del_thread, is_support_reply_nameless = 0 } = reply.data
          Object.assign(post(), { is_me, is_del_thread, is_support_reply_nameless })
        }
        return reply
      },
    )
  const { mayHide, nameless } = bylineOf(() => draft.value)

  return {
    mayHide,
    nameless,
    lookBack: (answered: CommentTarget, newest: Newest) =>
      void (looking = lookBack(answered, newest).catch(ignoreGone)),
    /**
     * 1 when the comment goes out without a name; nothing when it has to wait. Meanwhile its box may be closed, and
     * another one open.
     */
    async sign(answered: CommentTarget, written: CommentDraft) {
      // What askers add to their questions stands there without a name.
      if (isQuestion(post()) && !answered.comment) return noByline
      const { nameless, sign } = bylineOf(() => written)
      const isHere = stayed()
      if (!nameless.value) {
        await withSpinner(Promise.resolve(looking))
        if (hidBefore.value === undefined) await withSpinner(lookBack(answered, source.newest()))
        if (hidBefore.value === undefined) return void toast(lostReply.msg)
      }
      const byline = await sign(isHere)
      if (byline) sentHidden().put(true)
      return byline
    },
  }
}
