import type { ListedForum } from '@/api/forums'
import { isSameId } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { toast } from '@/kit/dialogs'
import { push, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useForumWord, useInit } from '@/store/init'
import { hasClasses } from '@/ui/publishing/forumClasses'
import { kindName, writingKindOf } from '@/ui/publishing/postKinds'
import { singly } from '@/ui/singly'
import { isJoined, lastForum, takes } from './forumChoice'
import { useMovePost } from './useMovePost'
import { classPicker, leaveForumPickers, usePlace } from './usePlace'

/** What a tap on a forum does: it is chosen for a writing, or a post is moved there. Its classes open next, if any. */
export function useForumPicker() {
  const page = usePage()
  const { type = '', id = '', writing, redirect } = page.query
  const { place, choosePlace } = usePlace()
  const move = useMovePost(id)
  const forumWord = useForumWord()

  function refusalOf(forum: ListedForum) {
    const { config } = useInit()
    const kind = writingKindOf(type)
    if (!takes(forum, type)) return `当前${forumWord.value}不支持发布${kind ? kindName(kind, config) : ''}`
    if (!isJoined(forum)) return `该${forumWord.value}仅支持粉丝发帖`
  }

  const openClasses = ({ id: fid, name: fname, logo }: ListedForum) =>
    push(toAddress(classPicker, { fid, fname, logo, type, tid: id, writing, redirect }))

  let wanted: ListedForum | undefined
  return {
    place,

    async choose(forum: ListedForum) {
      const refusal = refusalOf(forum)
      if (refusal) return toast(refusal)
      const { id: fid, name: fname, logo } = forum
      // For the same forum the present class stays until another one is chosen.
      if (!isSameId(place.value?.fid, fid)) choosePlace({ fid, fname, logo })
      // A second tap corrects the first.
      const mine = (wanted = forum)
      const more = await hasClasses(fid)
      if (mine !== wanted) return
      if (more !== undefined) lastForum.set(fid)
      if (topPage.value === page) await (more ? openClasses(forum) : leaveForumPickers())
    },

    moveTo: singly(async (forum: ListedForum) => {
      const more = await hasClasses(forum.id)
      if (more !== undefined && topPage.value === page) await (more ? openClasses(forum) : move(forum))
    }),
  }
}
