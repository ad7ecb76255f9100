import { toast } from '@/kit/dialogs'
import { onBeforeUnmount } from 'vue'
import { answered } from '@/api/api'
import { forumSendClass } from '@/api/com'
import { type Id, isOk, isOn } from '@/api/reply'
import { toAddress } from '@/kit/address'
import { chooseImages, chooseVideo } from '@/kit/media'
import { push } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { useStore } from '@/store/root'

/** The forum to publish in; empty outside a forum. */
interface Place {
  fid: Id
  fname: string
  logo: string
  isAnonymous?: number | string
}

const megabyte = 1_048_576

/** From the publish chooser to an editor, past the forum's classes when it has some. */
export function usePublishRoads(place: () => Place, closeSheet: () => void) {
  const store = useStore()
  let closed = false
  onBeforeUnmount(() => (closed = true))

  /** Undefined when the back end did not answer, or when the member has closed the sheet meanwhile. */
  async function hasClasses(): Promise<boolean | undefined> {
    void store.getAllSectionList()
    const { fid } = place()
    if (!fid) return false
    const reply = await answered(forumSendClass({ forum_id: fid }))
    return reply && !closed ? isOk(reply) && reply.data.list.length > 0 : undefined
  }

  function openClasses(type: number, more: Record<string, string | number | undefined>) {
    const { fid, fname } = place()
    Object.assign(store.selectedForum, { fid, fname, tname: '' })
    return push(toAddress('/packageE/publish/classify', { fid, fname, type, isClassSwitch: 'true', ...more }))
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
    const classes = await hasClasses()
    if (classes === undefined) return
    closeSheet()
    const { fid, fname, logo, isAnonymous } = place()
    if (kind === 1) store.updateSelectedForum({ fid, fname, logo })
    else store.updateSelectedForum2({ fid, fname, logo })
    if (classes) return openClasses(editor.type, { isAnonymous })
    const query = fid ? { isTrue: 1, fid, isAnonymousClassify: isAnonymous } : { isTrue: 1 }
    await push(toAddress(`/packageE/publish/${editor.name}`, query))
  }

  async function pickImages() {
    const images = await chooseImages()
    if (!images.length) return
    store.publishImages = images
    closeSheet()
    const { fid, fname } = place()
    store.updateSelectedForum2({ fid, fname })
    await push(toAddress('/packageE/publish/weibo', { isTrue: 1, fid }))
  }

  async function pickVideo() {
    const video = await chooseVideo()
    if (!video) return
    const limit = Number(useInit().config.video_size)
    if (limit && video.size > limit * megabyte) return toast('视频文件过大，无法上传')
    store.publishVideo = video
    closeSheet()
    const { fid, fname, logo } = place()
    store.updateSelectedForum6({ fid, fname, logo })
    await push(toAddress('/packageE/publish/video', { isTrue: 1, fid }))
  }

  return {
    toEditor,

    // The picker stays open as long as the member likes: nothing waits for it.
    async toChooseImg() {
      const classes = await hasClasses()
      if (classes) await openClasses(2, { isType: 'true' })
      else if (classes === false) void pickImages()
    },

    async toChooseVideo() {
      const classes = await hasClasses()
      if (classes === false) return void pickVideo()
      if (!classes) return
      store.updateSelectedForum6({ logo: place().logo })
      await openClasses(6, { isVideo: 'true' })
    },
  }
}
