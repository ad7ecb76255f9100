/*
 * Starts a login with an account of another service, once the member has agreed to the terms. One
 * road per service leads either to an app on the phone or to a web page. A proof from Apple,
 * Weixin, DingTalk or Feishu goes straight to the shared last step, while QQ's is handed to a page
 * of its own. DingTalk and Feishu fall back to the web when there is no app to ask; such a visit
 * is noted before leaving, because the code comes back outside this call.
 */
import { isOk } from '@/api/reply'
import { deployAddress } from '@/api/settings'
import { appWeixinLogin, dingdingLogin, dingTalkLoginUrl, flyLogin, iosLogin } from '@/api/account'
import { withQuery } from '@/kit/address'
import { randomId } from '@/kit/device'
import { showLoading, toast } from '@/kit/dialogs'
import { loginApps, visitService } from '@/kit/loginApps'
import { redirect } from '@/kit/navigation'
import { useInit } from '@/store/init'
import { handOver } from '@/store/opened'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { askApp } from './askApp'
import { typed } from './typed'
import { type OutsideKind, useOutsideEntry } from './useOutsideEntry'
import { beginVisit } from './visit'

/** Logs in with accounts of other services, as far as the site and this phone offer them. */
export function useOutsideLogin() {
  const init = useInit()
  const enter = useOutsideEntry()

  const roads: Record<OutsideKind, () => Promise<unknown>> = {
    async qq() {
      // Without a proof the road ends quietly, and the member stays where they are.
      const proof = await askApp(loginApps.qq)
      if (!proof) return
      // Not in the address, which anybody could forge.
      handOver('QQ proof', proof)
      await redirect('/user/login-reg/qq-authorize')
    },
    async ios() {
      const info = await askApp(loginApps.apple)
      if (info) await enter('ios', iosLogin({ info }))
    },
    async wx() {
      const proof = await askApp(loginApps.weixin)
      if (proof) await enter('wx', appWeixinLogin(proof))
    },
    async dd() {
      const { dingding } = loginApps
      // Looked up at each tap. Without this way in, the login goes on in the browser and nothing
      // is entered here.
      if (!dingding) return visitDingTalk()
      const code = await askApp(() => dingding(init.config.dd_auth_crop_id ?? ''))
      if (code) await enter('dd', dingdingLogin({ code }))
    },
    async fly() {
      const { fly } = loginApps
      if (!fly) return visitFeishu(init.config.fly_app_id)
      const code = await askApp(() => fly(init.config.fly_app_id ?? ''))
      if (code) await enter('fly', flyLogin({ code }))
    },
  }

  return singly(async (kind: OutsideKind) => {
    // Checked before a road is taken, so no service hears of a member who hasn't agreed.
    if (!typed.ticked) return toast('请先勾选同意用户协议')
    await showLoading(roads[kind](), '正在登录中')
  })
}

async function visitDingTalk() {
  const reply = await withSpinner(dingTalkLoginUrl({ from: 'h5' }))
  // An answer that is fine but has no address counts as a failure, too. No visit is noted then.
  if (!isOk(reply) || !reply.data.url) return toast('操作失败，请重试')
  // Has to come before the page is left. No state is kept here, so the return is checked by
  // service and age alone.
  beginVisit('dd')
  visitService(reply.data.url)
}

/** Opens Feishu's web page. From there the member comes back with a code and the state. */
function visitFeishu(client_id?: string) {
  // Kept with the visit and sent along: endVisit takes a code only if the same text comes back
  // with it.
  const state = randomId()
  beginVisit('fly', state)
  // The leading slash drops any path that deployAddress has and keeps its origin.
  const redirect_uri = new URL('/static/h5/redirect_fly.html', deployAddress).href
  visitService(
    withQuery('https://open.feishu.cn/open-apis/authen/v1/authorize', {
      client_id,
      redirect_uri,
      response_type: 'code',
      state,
    }),
  )
}
