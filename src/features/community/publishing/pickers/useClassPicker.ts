import type { ForumClass } from '@/api/forums'
import { back, redirect, topPage } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { pickPictures, pickVideo } from '@/ui/publishing/pickMedia'
import { editorOf, writingKindOf } from '@/ui/publishing/postKinds'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import { useMovePost } from './useMovePost'
import { leaveForumPickers, usePlace } from './usePlace'

/** What a tap on a class does: it is chosen for a writing, or a post is moved there. */
export function useClassPicker() {
  const page = usePage()
  const { fid = '', fname = '', logo = '', type = '', tid = '' } = page.query
  const { place, choosePlace } = usePlace()
  const move = useMovePost(tid)
  const goOn = useGoingOn()

  const moveTo = singly(async (id: ForumClass['id']) => {
    if ((await move({ id: fid, name: fname }, id)) === false) await back()
  })

  /** Opens the editor, for members who have come from the publish chooser. */
  async function openEditor() {
    if (page.query.isType && !(await pickPictures())) return
    if (page.query.isVideo && !(await pickVideo())) return
    void goOn(() => redirect(editorOf(writingKindOf(type) ?? 1)))
  }

  return {
    place,
    choose(chosen: ForumClass) {
      if (type === '20') return moveTo(chosen.id)
      if (topPage.value !== page) return
      choosePlace({ fid, fname, logo, tid: chosen.id, tname: chosen.name })
      return page.query.isClassSwitch === 'true' ? openEditor() : leaveForumPickers()
    },
  }
}
