import { nextTick, type Ref } from 'vue'
import { infoOf, isOk } from '@/api/reply'
import { baseUrl } from '@/api/settings'
import { upload } from '@/api/upload'
import { hideLoading, showLoading, toast } from '@/kit/dialogs'
import { chooseImages } from '@/kit/media'
import { checkContentViolation } from '@/ui/publishing/moderation'

/** A picture in the back end's keeping: forms send the path. */
interface StoredPicture {
  path: string
  url?: string
}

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

export const storedAddress = ({ url, path }: StoredPicture) => {
  const address = url || path
  return address.startsWith('http') ? address : baseUrl + address.replace(/^\//, '')
}

/** Sends one picture; tells the member when that fails, and gives nothing. */
export async function sendPicture(file: string, onProgress?: (percent: number) => void) {
  try {
    const reply = await upload<StoredPicture>('vyapi/common/uploadPicture', file, onProgress)
    if (isOk(reply)) return reply.data
    if (!checkContentViolation(reply)) toast(infoOf(reply) || 'Interface returns error')
  } catch (problem) {
    toast(problem instanceof Error ? '网络链接错误' : 'Interface returns error')
  }
}

/** Lets the member pick a picture and gives its stored path; nothing when they don't, or when it was refused. */
export async function uploadOnePicture() {
  const [file] = await chooseImages(1)
  if (!file) return undefined
  showLoading('请稍后', true)
  const stored = await sendPicture(file)
  hideLoading()
  return stored?.path
}

/** Adds pictures to a list that somebody else owns, and sends them one after another. */
export function usePictureUploads(entries: Ref<PictureEntry[]>, most: () => number) {
  /** Addresses of sent pictures whose local copy is still at hand. */
  const local = new Map<string, string>()

  const change = (file: string, changes: Partial<PictureEntry>) => {
    entries.value = entries.value.map(entry => (entry.filePath === file ? { ...entry, ...changes } : entry))
  }

  async function add(file: string) {
    entries.value = [...entries.value, { filePath: file, progress: 0 }]
    const src = await sendPicture(file, progress => change(file, { progress }))
    if (src) {
      local.set(storedAddress(src), file)
      change(file, { src, filePath: storedAddress(src), progress: 100 })
    } else entries.value = entries.value.filter(({ filePath }) => filePath !== file)
    // The list's owner takes a change over with the next render.
    await nextTick()
  }

  return {
    /** What to draw: a picture that was just sent need not be fetched. */
    shownAddress: ({ filePath }: PictureEntry) => local.get(filePath) ?? filePath,

    /** Lets the member pick as many as there is room for. */
    async addPictures() {
      const room = most() - entries.value.length
      const files = room > 0 ? await chooseImages(room) : []
      if (!files.length) return
      showLoading('请稍后..', true)
      for (const file of files) await add(file)
      hideLoading()
    },
  }
}
