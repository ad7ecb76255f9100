import { toast } from './dialogs'

/** Shows pictures over everything else, starting at one of them, given by its place or its address. */
export async function previewImages(urls: string[], start: number | string = 0) {
  try {
    const { openViewer } = await import('./viewer')
    openViewer(urls, typeof start === 'string' ? Math.max(0, urls.indexOf(start)) : start)
  } catch {
    toast('图片打开失败，请稍候重试')
  }
}
