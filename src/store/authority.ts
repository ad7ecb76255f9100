import { endExpiredLogin, openLoginPage } from '@/api/loginWatch'
import { toast } from '@/kit/dialogs'
import { getItem } from '@/kit/storage'

/** True for a member. A guest is told to log in, and the login page takes the place of all pages, or of none. */
export function authority(replaceAll = true): boolean {
  const hadLogin = getItem('token')
  endExpiredLogin()
  if (getItem('token') && getItem('userInfo')) return true
  const ended = hadLogin && !getItem('token')
  if (!ended) toast('请先登录~')
  void openLoginPage(replaceAll, 600)
  return false
}
