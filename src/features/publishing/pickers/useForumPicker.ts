import { answered } from '@/api/api'
import { forumSendClass, type ListedForum } from '@/api/com'
import { type Id, isOk } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { setItem } from '@/kit/storage'
import { useCache } from '@/store/cache'
import { useInit } from '@/store/init'
import { singly } from '@/ui/singly'
import { isJoined, takes } from './forumChoice'
import { useMovePost } from './useMovePost'
import { classPicker, leavePickers, usePlace } from './usePlace'

/** The class picker shows at once what is known of a forum's classes. */
export const keptClasses = (fid: Id = '') => `classes-${fid}`

/** What a tap on a forum does: it is chosen for a writing, or a post is moved there; its classes come next. */
export function useForumPicker() {
  const page = usePage()
  const { type = '', id = '', writing, redirect } = page.query
  const cache = useCache()
  const { place, choosePlace } = usePlace()
  const move = useMovePost(id)

  function refusalOf(forum: ListedForum) {
    const { forum_name, com_thread_name, weibo_name, video_name } = useInit().config.community
    const names: Record<string, string | undefined> = {
      1: com_thread_name,
      2: weibo_name,
      6: video_name,
      11: '问卷',
      12: '问题',
    }
    if (!takes(forum, type)) return `当前${forum_name}不支持发布${names[type] ?? ''}`
    if (!isJoined(forum)) return `该${forum_name}仅支持粉丝发帖`
  }

  /** Whether there is more to choose; nothing when the member has left, or no answer came. */
  async function hasClasses(fid: Id) {
    const reply = await answered(forumSendClass({ forum_id: fid }))
    if (!reply || topPage.value !== page) return
    if (!isOk(reply) || !reply.data.list?.length) return false
    cache.set({ name: keptClasses(fid), value: reply.data })
    return true
  }

  const openClasses = ({ id: fid, name: fname, logo, is_anonymous }: ListedForum) =>
    push(
      toAddress(classPicker, {
        fid,
        fname,
        logo,
        isAnonymous: is_anonymous,
        type,
        tid: id,
        writing,
        redirect,
      }),
    )

  return {
    place,

    choose: singly(async (forum: ListedForum) => {
      const refusal = refusalOf(forum)
      if (refusal) return toast(refusal)
      const { id: fid, name: fname, logo, is_anonymous } = forum
      // Whoever only wants another class still sees the present one.
      if (String(place.value?.fid) !== String(fid)) choosePlace({ fid, fname, logo, is_anonymous })
      const more = await hasClasses(fid)
      if (more !== undefined) setItem('lastForum', fid)
      if (topPage.value === page) await (more ? openClasses(forum) : leavePickers())
    }),

    moveTo: singly(async (forum: ListedForum) => {
      const more = await hasClasses(forum.id)
      if (more !== undefined) await (more ? openClasses(forum) : move(forum))
    }),
  }
}
