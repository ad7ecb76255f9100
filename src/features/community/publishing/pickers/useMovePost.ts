import { transferForum } from '@/api/forums'
import { threadInfo } from '@/api/posts'
import type { ForumRecord } from '@/api/records'
import { type Id, isOk, isSameId, reasonOf } from '@/api/reply'
import { forgetLists } from '@/api/wipes'
import { renewShownPost } from '@/features/community/post'
import { ask, toast } from '@/kit/dialogs'
import { emit } from '@/store/events'
import { isAddress, pageStack, redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { orDone } from '@/ui/orDone'
import { withSpinner } from '@/ui/withSpinner'
import { useGoingOn } from '@/ui/useGoingOn'
import { leaveForumPickers } from './usePlace'

/** Moves the post that the pickers were opened for. Resolves with false when the member thinks better of it. */
export function useMovePost(id: Id) {
  const { redirect: below = '' } = usePage().query
  const goOn = useGoingOn()
  // After a login on the way there is no page below.
  const leave = () =>
    pageStack.value.length === 1 && isAddress(below) ? redirect(below) : leaveForumPickers()

  return async function move(forum: Pick<ForumRecord, 'id' | 'name'>, class_id: Id = 0) {
    const content = `是否确认移动到${forum.name}`
    if (!(await ask({ content, cancelText: '否', confirmText: '是' }))) return false
    const reply = await withSpinner(
      orDone(transferForum({ id: forum.id, tid: id, class_id }), async () => {
        const post = await threadInfo({ thread_id: id })
        return (
          isOk(post) && isSameId(post.data.fid, forum.id) && isSameId(post.data.class_id ?? 0, class_id || 0)
        )
      }),
    )
    if (!isOk(reply)) return toast(reasonOf(reply))
    toast('移帖成功')
    forgetLists()
    void renewShownPost(id)
    // The post's own page may lie below.
    emit('postChanged')
    goOn(leave)
  }
}
