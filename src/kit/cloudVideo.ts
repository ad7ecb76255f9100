import { fileAt } from './files'
import { sendingFile } from './network'
import { sendAsForm } from './transfers'

interface StoredVideo {
  fileId: string
  /** Missing while the cloud is still working on the film. */
  video?: { url: string }
  cover?: { url: string }
}

interface Upload {
  /** Asks the back end to allow this upload: each one needs a signature of its own. */
  getSignature: () => Promise<string>
  /** Whole numbers from 0 to 100. */
  onProgress: (percent: number) => void
  /** Ends the upload early. */
  signal: AbortSignal
}

/** The demo community has no video cloud: its signature is the address that takes the file. */
const isDemo = !import.meta.env.VITE_BASE_URL

/** Sends a picked video straight to the video cloud; rejects when it didn't arrive. */
export async function uploadVideo(file: string, { getSignature, onProgress, signal }: Upload) {
  if (isDemo) {
    const reply = await sendAsForm({ url: await getSignature(), file, onProgress })
    return (reply.data as { data: StoredVideo }).data
  }
  const { default: library } = await import('vod-js-sdk-v6')
  // The build gives all that this library exports, in place of its default alone.
  const VideoCloud: typeof library = Reflect.get(library, 'default') ?? library
  const cloud = new VideoCloud({ getSignature, allowReport: false })
  const sent = cloud.upload({ mediaFile: await fileAt(file) })
  sent.on('media_progress', ({ percent }: { percent: number }) => onProgress(Math.floor(percent * 100)))
  signal.addEventListener('abort', () => sent.cancel())
  signal.throwIfAborted()
  return (await sendingFile(sent.done())) as StoredVideo
}
