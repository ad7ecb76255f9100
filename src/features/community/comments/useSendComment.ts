import { computed, shallowRef } from 'vue'
import { isQuestion } from '@/api/recordRules'
import type { CommentRecord, PostRecord } from '@/api/records'
import { type Id, isLost, isOk, isOn, isSameId, lostReply, okReply, wordsOf } from '@/api/reply'
import { ignoreGone, watchMember } from '@/api/session'
import { type CommentDraft, emptyComment } from '@/features/community/comment-box'
import { showLoading, toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { useWritingUntilSent } from '@/store/keptWriting'
import { useStore } from '@/store/root'
import { alone, singly } from '@/ui/singly'
import { sendOnce } from '@/ui/publishing/sendOnce'
import { storedPaths, unsentPictures } from '@/ui/pictures/usePictureUploads'
import { commentPictures, ownIn, takesComments, textBeside } from './commentRules'
import type { CommentFields, CommentSource } from './commentSource'
import { useCommentByline } from './useCommentByline'

/** What is answered: a comment, or without one the post or activity itself. */
export interface CommentTarget {
  comment?: Pick<CommentRecord, 'id' | 'author_uid' | 'user'> & Partial<CommentRecord>
  /** The comment on whose floor the answered one is. */
  head?: CommentRecord
  /** Names what is typed, where `comment` has only the id of its floor. */
  id?: Id
}

export interface CommentWriting {
  source: Omit<CommentSource, 'known' | 'forgetKnown' | 'list' | 'replies' | 'like'>
  post: () => Partial<PostRecord>
  /** The back end has taken the comment; `own` is its record, as far as it could be had. */
  sent: (target: CommentTarget, own?: CommentRecord) => void
}

const ids = (list: { id?: unknown; uid?: unknown }[], name: 'id' | 'uid') =>
  list.map(one => one[name] ?? one.uid).join()

function fieldsOf({ value, imgList, at_user, at_department }: CommentDraft) {
  const mentions = at_user.length + at_department.length > 0 && {
    at_user: ids(at_user, 'uid'),
    at_department: ids(at_department, 'id'),
  }
  const image = imgList.length ? JSON.stringify(storedPaths(imgList)) : ''
  return { content: value, image, is_at: mentions ? 1 : 0, ...mentions } satisfies Omit<
    CommentFields,
    'is_nameless'
  >
}

/** A comment in the words in which it was sent. */
function asSent(comment: CommentRecord) {
  const image = commentPictures(comment)
  return { id: comment.id, content: textBeside(image, comment.contentText ?? comment.content), image }
}

/** Writing a comment and sending it. What was typed stays until the back end has taken it. */
export function useSendComment({ source, post, sent }: CommentWriting) {
  const store = useStore()
  const { writing: draft, ...drafts } = useWritingUntilSent<CommentDraft>()
  const nameOf = ({ comment, id = comment?.id ?? 0 }: CommentTarget) => `${source.name}-${id}`
  const target = shallowRef<CommentTarget>({})
  const newestAt = ({ comment, head }: CommentTarget) => source.newest(head ?? comment)
  /** Asked for while the member writes, so that sending needn't wait for it. */
  let newestBefore: ReturnType<typeof newestAt> | undefined
  const { mayHide, nameless, lookBack, sign } = useCommentByline({ source, post }, draft)

  const placeholder = computed(() => {
    const { comment } = target.value
    if (comment) return `回复：${comment.user.nickname}`
    if (isQuestion(post())) return isOn(post().is_me) ? '问题补充' : '我来回答'
    return useInit().config.community.reply_tips
  })

  /** A guest is asked to log in instead. */
  async function write(answered: CommentTarget = {}) {
    if (!isQuestion(post()) && !takesComments(post())) return toast('评论已关闭')
    if (!(await store.checkLogin())) return
    target.value = answered
    const newest = newestAt(answered)
    newestBefore = newest
    lookBack(answered, newest)
    drafts.open(nameOf(answered), emptyComment(nameOf(answered)))
    const reply = await source.mayWrite?.()
    if (!reply || isOk(reply) || isLost(reply) || target.value !== answered || !draft.value) return
    toast(wordsOf(reply))
    drafts.close()
  }

  function receiver({ comment, head }: CommentTarget): Partial<CommentFields> {
    if (!comment) return { to_reply_uid: post().author_uid, to_reply_id: 0 }
    const to = { to_reply_uid: comment.author_uid, to_reply_id: (head ?? comment).id }
    return head ? { ...to, to_reply_second_id: comment.id } : to
  }

  const targetName = () => nameOf(target.value)
  /** Whoever has left and come back waits for the same answer. Meanwhile they can write and send another comment. */
  const send = singly(() => alone(targetName(), sendDraft), targetName)
  async function sendDraft() {
    const written = draft.value
    const answered = target.value
    if (!written) return
    const unsent = unsentPictures(written.imgList)
    if (unsent) return toast(unsent)
    const said = { ...fieldsOf(written), ...receiver(answered) }
    const page = topPage.value
    const isSame = watchMember()
    let before = written.sent ? undefined : newestBefore
    newestBefore = undefined
    // Whoever closes the box now has sent their comment: it goes out all the same.
    const is_nameless = await sign(answered, written)
    if (is_nameless === undefined) return
    const fields: CommentFields = { ...said, is_nameless }

    let known: Id[] = []
    const sending = sendOnce(written, said, {
      async place() {
        const newest = await before?.catch(ignoreGone)
        before = undefined
        const comments = newest && isOk(newest) ? newest : await newestAt(answered)
        return isOk(comments) ? okReply(ownIn(comments.data).map(asSent)) : comments
      },
      async send() {
        known = written.sent?.before ?? []
        return isSame() ? source.send(fields) : lostReply
      },
    })
    const reply = await showLoading(sending, '')
    if (!isSame() || !reply) return
    if (!isOk(reply)) return source.tellWhy(reply, fields, () => drafts.drop(nameOf(answered)))
    toast(wordsOf(reply) || '评论成功')
    drafts.drop(nameOf(answered))
    if (source.certifies && (await store.returnToCertification('rztj5', page))) return
    const newest = await newestAt(answered)
    // While it waits for a review, the newest is an older one.
    const own = isOk(newest) ? ownIn(newest.data) : []
    sent(
      answered,
      own.find(({ id }) => !known.some(old => isSameId(old, id))),
    )
  }

  return {
    target,
    /** Nothing while the writing box is closed. */
    draft,
    mayHide,
    nameless,
    placeholder,
    write,
    send,
    /** The comment in the box is on its way. */
    isBusy: computed(() => send.isBusyWith(targetName())),
    close: drafts.close,
  }
}
