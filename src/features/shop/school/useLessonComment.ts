/*
 * Lets a reader write a comment on a lesson and sends it from a sheet. Opening goes through
 * `useKeptSheet`, which calls `write` to check the login and bring up the text. `send` hands the
 * text to `deliver`, which goes through `sendOnce` with a way to look for the comment among those
 * already published. The text is dropped after a success, never after a failure.
 */
import { lessonTalk, talkAboutLesson } from '@/api/school'
import { type Id, isOk, isSameId, partOf } from '@/api/reply'
import { useKeptSheet } from '@/features/shop/buying'
import { toast } from '@/kit/dialogs'
import { useWritingUntilSent } from '@/store/keptWriting'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { sendOnce, type SentOnce } from '@/ui/publishing/sendOnce'
import { singly } from '@/ui/singly'

interface LessonComment extends SentOnce {
  text: string
}

/** The comment that a reader is writing. Its sheet opens again after a login or a reload. */
export function useLessonComment(
  { courseId, lessonId }: { courseId: Id; lessonId: Id },
  sheet: () => { open: () => unknown; close: () => unknown } | null,
  sent: () => unknown,
) {
  const store = useStore()
  // Course and lesson are both in the name, so each lesson keeps its own text.
  const name = `lesson ${courseId} ${lessonId}`
  const { writing, open, drop } = useWritingUntilSent<LessonComment>()

  async function write() {
    if (!(await store.checkLogin())) return
    open(name, { text: '' })
    await sheet()?.open()
  }
  const kept = useKeptSheet(() => ({ open: write }), ['talk'], { waits: !store.hasLogin })

  // Looks through the first page of 8 entries for the reader's own, in the shape that `sendOnce`
  // works with.
  const place = () =>
    partOf(lessonTalk({ tid: lessonId, page: 1, size: 8 }), entries =>
      entries
        .filter(({ uid }) => isSameId(uid, store.userInfo.uid))
        .map(({ id, comment }) => ({ id, content: comment })),
    )

  async function deliver(comment: LessonComment, text: string) {
    const reply = await sendOnce(
      comment,
      { content: text },
      { place, send: () => talkAboutLesson({ product_id: courseId, tid: lessonId, comment: text }) },
    )
    // With no reply at all there is nothing to explain here; the result is still false.
    if (reply && !isOk(reply)) tellWhy(reply)
    return !!reply && isOk(reply)
  }

  return {
    writing,
    // Goes through the kept sheet instead of calling `write` directly, or the sheet wouldn't be
    // opened again after a login.
    write: () => kept.open('talk'),
    closed: kept.gone,
    send: singly(async () => {
      // Taken before the wait, so that it can be compared afterwards with what is being written
      // then.
      const text = writing.value?.text.trim()
      if (!writing.value || !text) return toast('请输入评论内容')
      // After a failure the sheet stays open with its text, ready for another try.
      if (!(await withSpinner(deliver(writing.value, text)))) return
      toast('发表成功')
      // Whoever has closed the sheet may be writing the next one.
      if (writing.value?.text.trim() === text) {
        await sheet()?.close()
        drop(name)
      }
      // Runs even if another comment has been begun, as the list has a new entry either way.
      await sent()
    }),
  }
}
