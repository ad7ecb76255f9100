import { nextTick, onBeforeUnmount, onMounted, type Ref } from 'vue'
import { infoOf, isLost, isOk, needsLogin } from '@/api/reply'
import { fileAddress } from '@/api/settings'
import { type StoredPicture, uploadPicture } from '@/api/upload'
import { ignoreGone } from '@/api/session'
import { showLoading, toast } from '@/kit/dialogs'
import { isAtHand } from '@/kit/files'
import { wait } from '@/kit/life'
import { chooseImages } from '@/kit/media'
import { pageStack, topPage } from '@/kit/navigation'
import { checkContentViolation } from '@/ui/publishing/contentViolation'

export interface PictureEntry {
  /** Local while the picture is sent. */
  filePath: string
  /** 0 to 100; missing for pictures that were there before. */
  progress?: number
  /** No answer came: the member may try again. */
  failed?: boolean
  src?: StoredPicture
}

export const storedPaths = (entries: PictureEntry[]) => entries.flatMap(({ src }) => (src ? [src.path] : []))

/** Why pictures can't be sent with a form yet. */
export function unsentPictures(entries: PictureEntry[]) {
  if (entries.some(({ failed }) => failed)) return '图片上传失败，请重试或删除'
  if (entries.some(({ src }) => !src)) return '图片正在上传中，请稍候...'
}

export const storedAddress = ({ url, path }: StoredPicture) => fileAddress(url || path)

/** The entry of a picture that was sent an earlier time. */
export const pictureOf = (path: string): PictureEntry => ({ src: { path }, filePath: fileAddress(path) })

/** Sends one picture. Tells the member when that fails, and gives false for a refused one and nothing without an answer. */
export async function sendPicture(
  file: string,
  {
    upload = uploadPicture,
    onProgress,
  }: { upload?: typeof uploadPicture; onProgress?: (percent: number) => void } = {},
) {
  const reply = await upload(file, onProgress).catch(ignoreGone)
  // Whoever comes back after an expired login may send it again.
  if (!reply) return
  if (isOk(reply)) return reply.data
  if (!checkContentViolation(reply))
    toast(isLost(reply) ? '网络链接错误' : infoOf(reply) || 'Interface returns error')
  // After the login it may be sent again.
  return isLost(reply) || needsLogin(reply) ? undefined : false
}

/** Lets the member pick a picture and gives its stored path; nothing when they don't, or when it was refused. */
export async function uploadOnePicture(upload = uploadPicture) {
  const [file] = await chooseImages(1)
  if (!file) return undefined
  const stored = await showLoading(sendPicture(file, { upload }), '请稍后', { mask: true })
  return stored ? stored.path : undefined
}

/** Sends the pictures of the caller's list, one after another, for as long as some wait in it. */
export function usePictureUploads(entries: Ref<PictureEntry[]>, most: () => number) {
  /** Addresses of sent pictures whose local copy is still at hand. */
  const local = new Map<string, string>()

  const change = (file: string, changes: Partial<PictureEntry>) => {
    entries.value = entries.value.map(entry => (entry.filePath === file ? { ...entry, ...changes } : entry))
  }

  async function send(file: string) {
    const src = await sendPicture(file, { onProgress: progress => change(file, { progress }) })
    if (src) {
      local.set(storedAddress(src), file)
      change(file, { src, filePath: storedAddress(src), progress: 100 })
    } else if (src === undefined) change(file, { failed: true })
    else entries.value = entries.value.filter(({ filePath }) => filePath !== file)
  }

  let isSending = false
  let isGone = false
  onBeforeUnmount(() => (isGone = true))
  async function sendWaiting() {
    if (isSending) return
    isSending = true
    // The list's owner takes a change over with the next render.
    for (await nextTick(); !isGone; await nextTick()) {
      const next = entries.value.find(
        ({ progress, src, failed }) => progress !== undefined && !src && !failed,
      )
      if (!next) break
      await send(next.filePath)
    }
    isSending = false
  }

  /** Sends all failed pictures again: most often the same thing has kept them back. */
  function sendFailed() {
    // Pictures that were picked in an earlier run of the app, and not sent then, are gone.
    const isThere = ({ src, progress, filePath }: PictureEntry) =>
      src || progress === undefined || isAtHand(filePath)
    const left = entries.value.filter(isThere)
    const isLost = left.length < entries.value.length
    if (isLost) toast('未上传完的内容已失效，请重新添加')
    if (isLost || left.some(({ failed }) => failed))
      entries.value = left.map(entry => (entry.failed ? { ...entry, failed: false, progress: 0 } : entry))
    void sendWaiting()
  }
  // Some may have been picked before the page opened, or be left over from before a login.
  onMounted(sendFailed)

  return {
    sendFailed,

    /** What to draw: a picture that was just sent need not be fetched. */
    shownAddress: ({ filePath }: PictureEntry) => local.get(filePath) ?? filePath,

    /** Lets the member pick as many as there is room for. */
    async addPictures() {
      const room = most() - entries.value.length
      const files = room > 0 ? await chooseImages(room) : []
      if (!files.length) return
      entries.value = [...entries.value, ...files.map(filePath => ({ filePath, progress: 0 }))]
      await sendWaiting()
    },
  }
}

/**
 * Waits until no picture is on its way, and gives the stored paths of all. Nothing when one of them couldn't be sent,
 * which the member is told, or when they have closed the page: pictures are only sent while it is open.
 */
export async function waitForPictures(entries: () => PictureEntry[]) {
  const page = topPage.value
  const isOnItsWay = ({ src, failed, progress }: PictureEntry) => !src && !failed && progress !== undefined
  while (entries().some(isOnItsWay)) {
    if (page && !pageStack.value.includes(page)) return
    await wait(200)
  }
  if (entries().some(({ failed }) => failed)) return void toast('有图片还没有上传成功，请重试或删除')
  return storedPaths(entries())
}
