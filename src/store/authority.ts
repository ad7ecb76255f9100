import { askToLogin, endExpiredLogin } from '@/api/loginWatch'
import { getItem } from '@/kit/storage'

/** True for a member. A guest is told to log in, and the login page takes the place of all pages, or of none. */
export function authority(replaceAll = true): boolean {
  endExpiredLogin()
  if (getItem('token') && getItem('userInfo')) return true
  askToLogin(replaceAll, 600)
  return false
}
