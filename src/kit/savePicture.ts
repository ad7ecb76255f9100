import { isDone } from './answerOf'
import { fetchPicture } from './canvas'
import { canDownload, isIos } from './device'
import { toast } from './dialogs'
import { shell } from './shell'
import { saveFile } from './transfers'

/** An iPhone's browser puts downloads where no album has them. Only its own menu, after a long press, keeps a picture. */
export const isSavedByMenu = () => (isIos || !canDownload) && !shell.savePicture

/** Keeps a picture in the phone's album, or among the downloads where there is none; true when that has worked. */
export async function savePicture(url: string, name: string, told = '保存成功') {
  if (isSavedByMenu()) {
    toast('请长按图片保存')
    return false
  }
  try {
    // Albums take only what is on the phone, and a browser would open a picture of another site in place of the app.
    const address = await fetchPicture(url)
    const { savePicture: keep } = shell
    if (!keep) saveFile(address, name)
    else if (!(await isDone(() => keep(address)))) throw new Error('The album gives no answer')
    toast(told)
    return true
  } catch {
    toast('保存失败，请稍后重试')
    return false
  }
}
