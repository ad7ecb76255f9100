import { toast } from '@/kit/dialogs'
import { onBeforeUnmount } from 'vue'
import type { SelectedForum, WritingKind } from '@/api/records'
import { type Id, isOn } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { push } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { hasClasses } from './forumClasses'
import { pickPictures, pickVideo } from './pickMedia'

/** The forum to publish in; empty outside a forum. */
interface Place {
  fid: Id
  fname: string
  logo: string
  isAnonymous?: number | string
  topic?: { id: Id; name: string }
}

/** From the publish chooser to an editor, past the forum's classes when it has some. */
export function usePublishRoads(place: () => Place, closeSheet: () => void) {
  const store = useStore()
  let closed = false
  onBeforeUnmount(() => (closed = true))

  /** Undefined when the back end did not answer, or when the member has closed the sheet meanwhile. */
  async function mustChoose() {
    const { fid } = place()
    const classes = fid ? await hasClasses(fid) : false
    return closed ? undefined : classes
  }

  function openClasses(type: WritingKind, more?: Record<string, string>) {
    closeSheet()
    store.handToEditor()
    const { fid, fname, logo, isAnonymous } = place()
    const forum = { fid, fname, logo, isAnonymous }
    return push(toAddress('/packageE/publish/classify', { ...forum, type, isClassSwitch: 'true', ...more }))
  }

  function chosen(): Partial<SelectedForum> | undefined {
    const { fid, fname, logo, isAnonymous } = place()
    return fid ? { fid, fname, logo, is_anonymous: isOn(isAnonymous) ? 1 : 0 } : undefined
  }

  const editors = {
    1: { name: 'publish', type: 1, right: 'send_thread', refusal: '您暂无发帖权限' },
    2: { name: 'weibo', type: 2, right: 'send_weibo', refusal: '您暂无发动态权限' },
    5: { name: 'questionnaire/questionnaire', type: 11 },
    6: { name: 'quiz', type: 12, right: 'sendQuestion', refusal: '您暂无发问题权限' },
  } as const

  async function toEditor(kind: keyof typeof editors) {
    const editor = editors[kind]
    if ('right' in editor && !isOn(store.userPower[editor.right])) return toast(editor.refusal)
    const classes = await mustChoose()
    if (classes === false) return openEditor(editor.type, editor.name)
    if (classes) return openClasses(editor.type)
  }

  function openEditor(kind: WritingKind, name: string) {
    closeSheet()
    store.handToEditor({ [kind]: chosen() }, place().topic)
    return push(`/packageE/publish/${name}`)
  }

  const toPictures = async () => (await pickPictures()) && openEditor(2, 'weibo')
  const toVideo = async () => (await pickVideo()) && openEditor(6, 'video')

  return {
    toEditor,

    // The picker stays open as long as the member likes: nothing waits for it.
    async toChooseImg() {
      const classes = await mustChoose()
      if (classes) await openClasses(2, { isType: 'true' })
      else if (classes === false) void toPictures()
    },

    async toChooseVideo() {
      const classes = await mustChoose()
      if (classes === false) return void toVideo()
      if (classes) await openClasses(6, { isVideo: 'true' })
    },
  }
}
