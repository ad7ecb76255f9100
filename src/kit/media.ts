import { answerOf } from './answerOf'
import { ask, toast } from './dialogs'
import { localAddress } from './files'
import { mayUse } from './permissions'

/** The files that the member picks from the album or takes with the camera; none when they change their mind. */
async function pick(accept: string, what: string, multiple = false): Promise<File[]> {
  if (accept && !((await mayUse('WRITE_EXTERNAL_STORAGE')) && (await mayUse('CAMERA')))) return []
  // Browsers open a chooser only right after a tap: whoever had to wait for an answer taps once more.
  const isLate = 'userActivation' in navigator && !navigator.userActivation.isActive
  const confirmText = `选择${what}`
  if (isLate && !(await ask({ content: `请点击“${confirmText}”继续`, confirmText }))) return []
  const input = Object.assign(document.createElement('input'), {
    type: 'file',
    accept,
    multiple,
    hidden: true,
  })
  // Some browsers forget an input that no page holds.
  document.body.append(input)
  // Older phones don't say that nothing was picked. What was picked comes within a moment.
  await answerOf(
    () =>
      new Promise(done => {
        input.onchange = input.oncancel = done
        try {
          // Some seconds after the tap iPhones still allow this, but no click.
          input.showPicker()
        } catch {
          input.click()
        }
      }),
    { patience: 1000 },
  )
  input.remove()
  return [...(input.files ?? [])]
}

/** Local addresses of up to `count` pictures, in the order picked. */
export async function chooseImages(count = 9): Promise<string[]> {
  const files = await pick('image/*', '图片', count > 1)
  if (files.length > count) toast(`最多只能选择${count}张图片`)
  return files.slice(0, count).map(localAddress)
}

interface PickedFile {
  /** Local address. */
  file: string
  name: string
  /** Bytes. */
  size: number
}

/** Files of any kind; none when the member changes their mind. */
export async function chooseFiles(): Promise<PickedFile[]> {
  const files = await pick('', '文件', true)
  return files.map(file => ({ file: localAddress(file), name: file.name, size: file.size }))
}

export interface PickedVideo {
  /** Local address. */
  tempFilePath: string
  /** Seconds; 0 when the browser can't play it. */
  duration: number
  /** Bytes. */
  size: number
}

/** One video; nothing when the member changes their mind. */
export async function chooseVideo(): Promise<PickedVideo | undefined> {
  const [file] = await pick('video/*', '视频')
  if (!file) return undefined
  const tempFilePath = localAddress(file)
  return { tempFilePath, duration: await durationOf(tempFilePath), size: file.size }
}

function durationOf(src: string): Promise<number> {
  const video = Object.assign(document.createElement('video'), { preload: 'metadata', src })
  return new Promise(resolve => {
    video.onloadedmetadata = () => resolve(video.duration)
    video.onerror = () => resolve(0)
    // Some phones read nothing of a film before it plays.
    setTimeout(resolve, 3000, 0)
  })
}

/** Sets what the locked phone shows of a recording that plays. */
export function nameSound(title: string, cover?: string) {
  if ('mediaSession' in navigator)
    navigator.mediaSession.metadata = new MediaMetadata({ title, artwork: cover ? [{ src: cover }] : [] })
}
