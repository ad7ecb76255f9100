import { inject } from 'vue'
import { setPersonalTop, threadInfo } from '@/api/posts'
import { isQuestion } from '@/api/recordRules'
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
import { editorOf, kindOfPost } from '@/ui/publishing/postKinds'
import { collectPost } from '../collectPost'
import type { Management } from '../listHost'
import { listWords } from '../listWords'
import { inviteReply, openLookSettings } from '../questionPages'
import { sharePost } from '../sharePost'
import { deletePost } from '../shownPosts'
import type { MenuSheet } from './KyvForumManagement.vue'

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
export function useManageActions(post: Management['post'], { close, closeSoon }: MenuSheet) {
  const store = useStore()
  const { deleted } = inject(listWords, {})

  async function edit() {
    if (!(await store.checkLogin())) return
    const reply = await unlessLeft(threadInfo({ thread_id: post().id }))
    if (!reply) return
    if (!isOk(reply)) return toast(infoOf(reply) || '该帖子已被删除')
    handOver('edited post', reply.data)
    // A post that carries a questionnaire is edited together with it.
    const { id, qid = 0 } = reply.data
    const editor = editorOf(!isQuestion(reply.data) && Number(qid) ? 11 : kindOfPost(reply.data))
    await push(toAddress(editor, { edit: 1, id }))
  }

  async function remove() {
    const { id } = post()
    if (!(await ask({ content: '确定要删除该帖子吗？' }))) return
    const reply = await withSpinner(deletePost({ id }))
    toast(isOk(reply) ? (deleted ?? infoOf(reply)) : reasonOf(reply))
  }

  async function setTopOfOwnPage() {
    const own = post()
    const top = isOn(own.personal_top) ? 0 : 1
    const timer = setTimeout(() => {
      question.value?.answer(false)
      close()
    }, questionTime)
    const confirmed = await ask({ content: top ? '是否置顶到个人主页' : '是否取消个人主页置顶' })
    clearTimeout(timer)
    if (!confirmed) return
    close()
    const reply = await withSpinner(setPersonalTop({ tid: own.id, top }))
    if (!isOk(reply)) return toast(reasonOf(reply))
    toast(wordsOf(reply))
    Object.assign(own, { personal_top: top })
    if (top) emit('pinned', own)
    emit('postChanged')
  }

  return {
    async collect() {
      if (await collectPost(post())) closeSoon()
    },
    edit,
    delete: remove,
    report: () => push(toAddress('/packageA/report/report', queryAbout(post()))),
    recommend: () => push(toAddress('/packageA/channel/recommend', { id: post().id })),
    home: () => switchTab(homePage),
    invite: () => inviteReply(post().id),
    onlookers: () => openLookSettings(post().id),
    personalTop: setTopOfOwnPage,
    chat: () => sharePost(post(), 'chat'),
    moments: () => sharePost(post(), 'moments'),
  }
}
