import { lessonTalk, talkAboutLesson } from '@/api/school'
import { type Id, isLost, isOk, isSameId, wordsOf } from '@/api/reply'
import { useKeptSheet } from '@/features/shop/buying'
import { toast } from '@/kit/dialogs'
import { useWritingUntilSent } from '@/store/keptWriting'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { checkContentViolation } from '@/ui/publishing/contentViolation'
import { singly } from '@/ui/singly'

export interface LessonComment {
  text: string
  /** The sent text, when its answer got lost. */
  unanswered?: string
}

/** The comment that a reader is writing. Its sheet opens again after a login or a reload. */
export function useLessonComment(
  { courseId, lessonId }: { courseId: Id; lessonId: Id },
  sheet: () => { open: () => unknown; close: () => unknown } | null,
  sent: () => unknown,
) {
  const store = useStore()
  const name = `lesson ${courseId} ${lessonId}` as const
  const { writing, open, drop } = useWritingUntilSent<`lesson ${string}`>()

  async function write() {
    if (!(await store.checkLogin())) return
    open(name, { text: '' })
    await sheet()?.open()
  }
  const kept = useKeptSheet(() => ({ open: write }), ['talk'], { waits: !store.hasLogin })

  /** Whether a comment has arrived whose answer got lost, so that it isn't sent twice. */
  async function hasArrived(text: string) {
    const reply = await lessonTalk({ tid: lessonId, page: 1, size: 8 })
    const isIt = ({ uid, comment }: { uid?: Id; comment?: string }) =>
      isSameId(uid, store.userInfo.uid) && comment === text
    return isOk(reply) && reply.data.some(isIt)
  }

  async function deliver(comment: LessonComment, text: string) {
    if (comment.unanswered === text && (await hasArrived(text))) return true
    comment.unanswered = text
    const reply = await talkAboutLesson({ product_id: courseId, tid: lessonId, comment: text })
    if (!isLost(reply)) comment.unanswered = undefined
    if (!isOk(reply) && !checkContentViolation(reply)) toast(wordsOf(reply))
    return isOk(reply)
  }

  return {
    writing,
    write: () => kept.open('talk'),
    closed: kept.gone,
    send: singly(async () => {
      const text = writing.value?.text.trim()
      if (!writing.value || !text) return toast('请输入评论内容')
      if (!(await withSpinner(deliver(writing.value, text)))) return
      toast('发表成功')
      await sheet()?.close()
      drop(name)
      await sent()
    }),
  }
}
