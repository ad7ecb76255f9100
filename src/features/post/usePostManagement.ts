/*
 * Holds the post whose menu is open and the member's ranks in its forum, and carries out what is
 * chosen. `choosePost` has to come first, since `carryOut` does nothing without a selected post.
 * Each action gets the record itself, so choosing another post meanwhile does not redirect one
 * that is under way.
 */
import { computed, inject, ref, shallowRef } from 'vue'
import { answered } from '@/api/api'
import { storageCache } from '@/api/cache'
import { deleteCom, type ForumRanks, isForumAdmin, threadInfo } from '@/api/com'
import type { PostRecord } from '@/api/records'
import { infoOf, isOk, isOn } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { ask, toast } from '@/kit/dialogs'
import { push } from '@/kit/navigation'
import { authority } from '@/store/authority'
import { useStore } from '@/store/root'
import { collectPost } from './collectPost'
import type { FeedPost } from './feed'
import { listWords } from './listWords'
import { removeShownPost } from './shownPosts'

/** What members and administrators do with a post, chosen from its menu. */
export function usePostManagement() {
  const store = useStore()
  const { deleted = '已删除' } = inject(listWords, {})
  /** The post whose menu is open; what is chosen there happens to it. */
  const selectPost = shallowRef<FeedPost>()
  const isAdmin = ref<ForumRanks>({})

  // A `nameless_id` other than 0 leaves the decision to `is_del_thread`, without comparing
  // writers. Otherwise ids are compared as strings, so that 12 and "12" match.
  const isSelfPost = computed(() => {
    const post = selectPost.value
    if (!post) return false
    if (Number(post.nameless_id)) return isOn(post.is_del_thread)
    return String(store.userInfo.uid) === String(post.user.uid)
  })

  /** The menu opens at once and grows when the answers tell of further rights. */
  async function choosePost(post: FeedPost) {
    selectPost.value = post
    // Emptied before the request, or the ranks from the previous post's forum would count for this
    // one until the answer comes.
    isAdmin.value = {}
    const reply = await isForumAdmin({ fid: post.fid ?? 0 }).catch(() => false as const)
    // A late answer for a post that is no longer selected is dropped. The comparison relies on
    // `shallowRef`: a deep `ref` would wrap a plain record in a proxy that never equals `post`.
    if (isOk(reply) && selectPost.value === post) isAdmin.value = reply.data
  }

  async function handleEdit({ id, is_weibo }: PostRecord) {
    if (!authority()) return
    const reply = await answered(threadInfo({ thread_id: id }))
    if (!isOk(reply) || !reply.data) return reply && toast(infoOf(reply))
    // The record travels through the store, because the address says only `edit=1`.
    store.reEditMyPost = reply.data
    await push(`/packageE/publish/${isOn(is_weibo) ? 'weibo' : 'publish'}?edit=1`)
  }

  async function handleDelete({ id }: PostRecord) {
    const confirmed = await ask({ content: '确定要删除该帖子吗？' })
    if (!confirmed) return
    const reply = await answered(deleteCom({ id }))
    if (!reply || reply.msg === 'error') return reply && toast(infoOf(reply))
    // Stored first pages would bring it back.
    storageCache.removeAllListCache()
    // Comes after the back end's answer, so a refused deletion leaves the post in the open lists.
    removeShownPost(id)
    toast(deleted)
  }

  const handleReport = ({ id, user, summary }: PostRecord) =>
    push(
      toAddress('/packageA/report/report', {
        type: 'forum',
        id,
        to_uid: user.uid,
        text: (summary ?? '').slice(0, 50),
        user: JSON.stringify(user),
      }),
    )

  const actions = { collect: collectPost, edit: handleEdit, delete: handleDelete, report: handleReport }

  return {
    selectPost,
    isAdmin,
    isSelfPost,
    choosePost,
    carryOut: (choice: keyof typeof actions) => selectPost.value && actions[choice](selectPost.value),
  }
}
