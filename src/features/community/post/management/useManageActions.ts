import { inject } from 'vue'
import { commentSectionOpenClose, deleteCom, setPersonalTop, threadInfo } from '@/api/posts'
import type { PostRecord } from '@/api/records'
import { infoOf, isOk, isOn, reasonOf, wordsOf } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { ask, question, toast } from '@/kit/dialogs'
import { cutText } from '@/kit/format'
import { emit } from '@/store/events'
import { push, switchTab } from '@/kit/navigation'
import { handOver } from '@/store/opened'
import { useStore } from '@/store/root'
import { homePage } from '@/store/wayfinding'
import { unlessLeft } from '@/ui/unlessLeft'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { editorOf, kindOfPost } from '@/ui/publishing/postKinds'
import { collectPost } from '../collectPost'
import { listWords } from '../listWords'
import { inviteReply, openLookSettings } from '../questionPages'
import { sharePost } from '../sharePost'
import { dropPost } from '../shownPosts'
import type { CommentSwitch } from './manageMenu'
import type { Opening } from './useManagementSheet'

export interface Managed {
  post: () => PostRecord
  opening: () => Opening
}

export const postPage = '/packageA/post-page/post-page'

/** After this time, in ms, a short question closes by itself, so that none stays open over the list. */
const questionTime = 3000

/** What the pages that report or delete a post are told about it. */
export const queryAbout = (post: PostRecord) => ({
  type: 'forum',
  id: post.id,
  to_uid: post.user.uid || undefined,
  text: cutText(post.summary ?? '', 50),
})

/** What readers and the author of a post do from its menu. */
export function useManageActions({ post, opening }: Managed) {
  const store = useStore()
  const { deleted } = inject(listWords, {})

  const leaveFor = (open: () => Promise<unknown>) => () => {
    opening().close()
    return open()
  }

  async function edit() {
    opening().close()
    if (!(await store.checkLogin())) return
    const reply = await unlessLeft(threadInfo({ thread_id: post().id }))
    if (!reply) return
    if (!isOk(reply)) return toast(infoOf(reply) || '该帖子已被删除')
    handOver('edited post', reply.data)
    // A post that carries a questionnaire is edited together with it.
    const { id, type, is_weibo, qid = 0 } = reply.data
    const editor = editorOf(type !== 12 && Number(qid) ? 11 : kindOfPost({ type, is_weibo }))
    await push(toAddress(editor, { edit: 1, id }))
  }

  async function remove() {
    opening().close()
    const { id } = post()
    if (!(await ask({ content: '确定要删除该帖子吗？' }))) return
    const reply = await withSpinner(deleteCom({ id }))
    if (!isOk(reply)) return toast(reasonOf(reply))
    toast(deleted ?? infoOf(reply))
    dropPost(id)
  }

  async function setTopOfOwnPage() {
    const sheet = opening()
    const own = post()
    const top = isOn(own.personal_top) ? 0 : 1
    const timer = setTimeout(() => {
      question.value?.answer(false)
      sheet.close()
    }, questionTime)
    const confirmed = await ask({ content: top ? '是否置顶到个人主页' : '是否取消个人主页置顶' })
    clearTimeout(timer)
    if (!confirmed) return
    sheet.close()
    const reply = await withSpinner(setPersonalTop({ tid: own.id, top }))
    if (!isOk(reply)) return toast(reasonOf(reply))
    toast(wordsOf(reply))
    Object.assign(own, { personal_top: top })
    if (top) emit('pinned', own)
    emit('postChanged')
  }

  return {
    actions: {
      async collect() {
        const sheet = opening()
        if (await collectPost(post())) sheet.closeSoon()
      },
      edit,
      delete: remove,
      report: leaveFor(() => push(toAddress('/packageA/report/report', queryAbout(post())))),
      recommend: leaveFor(() => push(toAddress('/packageA/channel/recommend', { id: post().id }))),
      home: leaveFor(() => switchTab(homePage)),
      invite: leaveFor(() => inviteReply(post().id)),
      onlookers: leaveFor(() => openLookSettings(post().id)),
      personalTop: setTopOfOwnPage,
      chat: () => sharePost(post(), 'chat'),
      moments: () => sharePost(post(), 'moments'),
    },

    switchComments: singly(async ({ field, value }: CommentSwitch) => {
      const switched = post()
      const call = commentSectionOpenClose({ tid: switched.id, field, value: value ? '1' : '0' })
      const reply = await withSpinner(call)
      if (!isOk(reply)) return void toast(infoOf(reply) || '操作失败，请重试')
      toast(infoOf(reply))
      Object.assign(switched, { [field]: value })
      return true
    }),
  }
}
