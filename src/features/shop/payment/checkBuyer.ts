import { isIos } from '@/kit/device'
import { choose } from '@/kit/dialogs'
import { buyAsGuest } from '@/store/guestBuyer'
import { useStore } from '@/store/root'
import { navToLoginUrl } from '@/store/wayfinding'

const warning =
  '当前为游客账号，购买的内容仅绑定当前设备，更换设备或清除应用数据后都将丢失已购买的内容，建议立即登录。'

/** As `checkLogin`, but for what guests on an iPhone may buy, too: they are warned first. */
export async function checkBuyer() {
  const store = useStore()
  if (store.hasLogin || !isIos) return store.checkLogin()
  const choice = await choose(['立即登录', '直接支付'], { content: warning })
  if (choice === '立即登录') void navToLoginUrl()
  if (choice === '直接支付') buyAsGuest()
  return choice === '直接支付'
}
