/*
 * Turns the entries of a comment's menu into actions on one shared discussion. Accepting and
 * deleting ask the member first and go on only after an ok reply. Pinning hands tryChange the
 * means to read, show, send and check the mark. Answering, translating and reporting pass the
 * comment on to the writer, the translator or the report page.
 */
import { threadInfo } from '@/api/posts'
import { acceptAnswer } from '@/api/questions'
import { isOld } from '@/api/asked'
import { deleteComPost, threadReplyByPost, topPost } from '@/api/comments'
import { isQuestion } from '@/api/recordRules'
import { infoOf, isOk, isOn, isSameId, partOf, reasonOf, wordsOf } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { cutText } from '@/kit/format'
import { push, redirect, stayed } from '@/kit/navigation'
import { noteMark } from '@/store/records'
import { orDone } from '@/ui/orDone'
import { tryChange } from '@/ui/tryChange'
import { withSpinner } from '@/ui/withSpinner'
import type { CommentAction } from './commentMenu'
import type { Discussion, ManagedComment } from './useDiscussion'

/** What the entries of a comment's menu do. */
export function useCommentActions({ post, lists, writer, translator, removed }: Discussion) {
  async function accept({ comment }: ManagedComment) {
    const content = '确认采纳该用户的回答为最佳答案吗？采纳后问题将结束'
    if (!(await ask({ content, confirmText: '确认' }))) return
    // Taken before the request, so that isHere() can tell afterwards whether the member has left:
    // then the toast still comes, but no redirect.
    const isHere = stayed()
    const reply = await withSpinner(
      orDone(acceptAnswer({ answerId: comment.id }), async () => {
        // Reads the question itself: the answer counts as accepted once accept_answer_id names
        // this comment.
        const question = await threadInfo({ thread_id: post().id })
        return isOk(question) && isSameId(question.data.accept_answer_id, comment.id)
      }),
    )
    if (!isOk(reply)) return toast(reasonOf(reply))
    toast('采纳成功')
    if (!isHere()) return
    // All of the question looks different now: it opens anew, with this answer in sight.
    const answer = { comment: 1, comment_id: comment.id }
    await redirect(toAddress('/packageA/post-page/post-page', { id: post().id, ...answer }))
  }

  const pin = ({ comment }: ManagedComment) =>
    tryChange(`pinned comment ${comment.id}`, {
      isOn: () => isOn(comment.is_top),
      show(on) {
        // The mark has to be noted before the lists reorder, since they sort by is_top as it
        // stands at that moment.
        noteMark('comment', comment, 'top', on)
        lists.forEach(list => list.reorder())
      },
      call: (_, open) => open(topPost)({ id: comment.id }),
      isOld: () => isOld(comment),
      look: () => partOf(threadReplyByPost({ post_id: comment.id }), ({ list }) => isOn(list?.[0]?.is_top)),
      words: wordsOf,
    })

  const report = ({ comment }: ManagedComment) =>
    push(
      toAddress('/packageA/report/report', {
        type: 'comment',
        id: comment.id,
        to_uid: comment.user.uid || undefined,
        text: cutText(comment.contentText || comment.content || '', 50),
      }),
    )

  async function remove(managed: ManagedComment, isAdmin: boolean) {
    const content = isQuestion(post()) ? '确定要删除该回答吗？' : '确定要删除该评论吗？'
    if (!(await ask({ content, confirmText: '确认' }))) return
    const del_type = isAdmin ? 'forum_admin' : undefined
    const reply = await deleteComPost({ id: managed.comment.id, del_type })
    if (!isOk(reply)) return toast(infoOf(reply) || '删除失败')
    // Must wait for the ok reply, because it takes the comment out of the lists and lowers the
    // count. On a post with 10 comments, deleting one that has 2 replies leaves 10 - 1 - 2 = 7; on
    // a question an answer takes off just 1.
    removed(managed)
    toast('删除成功')
  }

  return {
    accept,
    answer: (managed: ManagedComment) => writer.write(managed),
    pin,
    translate: ({ comment }: ManagedComment) => translator?.translate(comment),
    report,
    delete: remove,
  } satisfies Record<CommentAction, (managed: ManagedComment, isAdmin: boolean) => unknown>
}
