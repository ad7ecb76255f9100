import { isDone } from '@/kit/answerOf'
import { fetchPicture } from '@/kit/canvas'
import { toast } from '@/kit/dialogs'
import { shell } from '@/kit/shell'
import { saveFile } from '@/kit/transfers'

/** Keeps a picture in the phone's album, or among the downloads where there is none; true when that has worked. */
export async function savePicture(url: string, name: string, told = '保存成功') {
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
