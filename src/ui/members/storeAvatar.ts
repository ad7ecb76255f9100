import { infoOf, isOk } from '@/api/reply'
import { updateAvatar } from '@/api/members'
import { toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { useStore } from '@/store/root'
import { checkContentViolation } from '@/ui/publishing/contentViolation'

/** Makes a cut picture the member's avatar; its address holds all of it. Whoever came from a certification that asks for one goes back there. */
export async function storeAvatar(picture: string): Promise<boolean> {
  const store = useStore()
  const page = topPage.value
  const reply = await updateAvatar({ file: picture })
  if (!isOk(reply)) {
    if (!checkContentViolation(reply)) toast(infoOf(reply) || '上传失败，请重试')
    return false
  }
  void store.updateUserInfo({ force: true })
  if (!(await store.returnToCertification('rztj1', page))) toast('上传成功')
  return true
}
