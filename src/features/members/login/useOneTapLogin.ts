import { isOk, noReply, wordsOf } from '@/api/reply'
import { aesEncrypt } from '@/api/cipher'
import { getPhone, loginAccount } from '@/api/account'
import { answerOf, isDone } from '@/kit/answerOf'
import { showLoading, toast } from '@/kit/dialogs'
import { getPlatformName } from '@/kit/shell'
import { type CarrierLogin, loginApps } from '@/kit/loginApps'
import { useLoginAttempt } from './useLoginAttempt'

/** Logs in with the number of the SIM card, which the mobile carrier confirms. */
export function useOneTapLogin() {
  const attempt = useLoginAttempt()

  /** Gives nothing when the member has closed the carrier's view, or when it doesn't work and they know why. */
  async function askCarrier(carrier: CarrierLogin) {
    const isReady = await showLoading(isDone(() => carrier.prepare()).catch(() => false))
    if (!isReady) return void toast('请打开数据连接后再使用此功能')
    const token = await answerOf(() => carrier.signIn()).catch(() => undefined)
    // Only now does the member see the app again, and can give up.
    carrier.close()
    if (!token) return
    if (await isDone(() => carrier.confirm(token)).catch(() => false)) return token
    toast('一键登录失败，请稍候重试')
  }

  return async () => {
    if (!loginApps.carrier) return toast('当前设备不支持一键登录')
    const token = await askCarrier(loginApps.carrier)
    if (!token) return
    await attempt(async () => {
      const token_key = token.access_token
      const reply = await getPhone({ token_key })
      if (!isOk(reply) || !reply.data.phone) return noReply(wordsOf(reply))
      // The number alone proves nothing: the back end takes it from the token.
      return loginAccount({ phone: aesEncrypt(reply.data.phone), platform: getPlatformName(), token_key })
    })
  }
}
