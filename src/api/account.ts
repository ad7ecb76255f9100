import { get, list, type Nothing, post, send } from './call'
import type { LoginResult, UserInfo } from './records'
import { codeLost, either, type Flag, infoOf, newPasswordLost } from './reply'
import type { WechatProof } from '@/kit/loginApps'

type Contact = 'mobile' | 'email'
/** How the back end calls what a member has typed, a number or an address. */
export const contactKind = (account: string): Contact => (account.includes('@') ? 'email' : 'mobile')
interface CodeCheck {
  phone: string
  quick_verify: string
  type?: Contact
}
export const passwordLogin = send<{ phone: string; password: string; type: Contact }, LoginResult>(
  '/vyapi/user/passwordLogin',
  { csrf: true },
)
/** `is_exit` 0: the code is right, but nobody has registered with that number yet. */
export const quickCheckVerify = send<CodeCheck, LoginResult | { is_exit: 0 }>(
  '/vyapi/User/quickCheckVerify',
  { yes: 'ok', lost: codeLost },
)
export const quickLoginOld = post<
  { phone: string; quick_verify: string; invite_code?: string; platform?: string; register_key?: string },
  LoginResult
>('/vyapi/user/quickLogin_old', { yes: 'ok', lost: codeLost })
export const quickRegister = post<
  {
    phone: string
    platform: string
    invite_code?: string
    type: Contact
    password?: string
    verify?: string
  },
  LoginResult
>('/vyapi/User/quickRegister', { csrf: true, lost: '网络繁忙，账号可能已注册，请重新登录' })
/** `info`: all that the phone has told about the Apple account. */
export const iosLogin = post<{ info: object }, LoginResult>('vyapi/user/ios_login')
export const userLogout = send('/vyapi/user/logout')
export const quickVerify = send<{ phone: string; code?: string; new_user?: Flag; send_type?: string }>(
  '/vyapi/user/quickVerify',
  { defaults: { code: '', new_user: 0 } },
)
/** Sends a code to the number to which a QQ login is about to be bound. */
export const sendCodeForQQ = send<{ phone: string }>('/vyapi/user/quickVerify', {
  always: { send_type: 'bind', type: 'QQ' },
})
export const emailSend = send<{ email: string }>('/vyapi/user/emailSend')
export const bindingEmailSend = send<{ email: string }>('/vyapi/user/bindingEmailSend')
/** Sends a code to the e-mail address that is bound to the account. */
export const sendEmailCode = send<{ email: string }>('/vyapi/user/bindingEmailSend', {
  always: { send_type: 'email' },
})
export const iosVerify = send<{ phone: string; type: Contact }>('/vyapi/user/ios_verify', { yes: 'ok' })
/** One-tap login: the carrier's token stands for the number of the SIM card. */
export const getPhone = post<{ token_key: string }, { phone: string }>('/vyapi/user/get_phone')
export const loginAccount = post<{ phone: string; platform: string; token_key: string }, LoginResult>(
  '/vyapi/user/login_account',
  { yes: 'ok' },
)
export const checkVerifyBind = send<CodeCheck, { info?: string }>('/vyapi/user/CheckVerifyBind', {
  yes: said => either(said) && !['绑定手机失败', '绑定邮箱失败'].includes(infoOf(said)),
  lost: codeLost,
})
export const checkVerifyBindDel = send<CodeCheck>('/vyapi/user/CheckVerifyBindDel', { lost: codeLost })
/** Whether the account has a password yet. */
export const checkLoginType = post<Nothing, { is_password: Flag }>('vyapi/user/check_login_type')
/** Changes the password. Without a code the member must have passed another check a moment ago. */
export const passwordEdit = send<{
  phone: string
  password: string
  quick_verify?: string
  type?: Contact
}>('vyapi/user/passwordEdit', { lost: newPasswordLost })
export const forgetPassword = send<CodeCheck & { password: string }>('vyapi/user/forgetPassword', {
  yes: 'ok',
  lost: newPasswordLost,
})
export const applyCancellation = send('/vyapi/user/apply_cancellation')
export const sendCancellationCode = send<{ phone: string }>('/vyapi/user/sendCancellationCode')
export const submitCancellation = send<{ phone: string; quick_verify: string; type: 'phone' | 'email' }>(
  '/vyapi/user/submitCancellation',
  { yes: 'ok', lost: '网络繁忙，账号可能已注销' },
)
/** Only asks whether the login still holds, and so whether there is an account: nobody is led to the login page. */
export const checkAccount = get<Nothing, UserInfo>('/vyapi/user/infoGet', {
  yes: 'ok',
  request: { silentLogin: true },
})
/** Gives up the account of a login that still waits for its binding. */
export const cancelRegister = send('/vyapi/user/cancelRegister', { yes: 'code' })
export interface OutsideAccount {
  sign: 'weixin' | 'dingding' | 'apple_id' | 'qy_weixin' | 'fly' | 'QQ'
  /** The account's name in the other app. */
  name: string
  is_bind: Flag
}
export const thirdPartyBindList = post<Nothing, OutsideAccount[]>('/vyapi/user/thirdPartyBindList', list)
export const unbindThirdAccount = send<{ type: 'QQ' | 'fly' | 'dingding' | 'ios' | 'wechat' }>(
  '/vyapi/user/unbindThirdAccount',
)
export const weComBindByCode = send<{ code: string }>('/vyapi/user/weComBindByCode', { yes: 'code' })
export const dingTalkBind = send<{ code: string }>('/vyapi/user/dingTalkBind')
export const dingTalkLoginUrl = post<{ from: string }, { url: string }>('/vyapi/user/dingTalkLoginUrl')
export const appleIdBind = send<{ info: object }>('/vyapi/user/appleIdBind')
/** `user_info`: JSON. */
export const qqAuthLogin = post<{ user_info: string; access_token: string }, LoginResult>(
  '/vyapi/user/qqAuthLogin',
  { yes: 'code' },
)
export const qqAuthBind = send<{ user_info: string; access_token: string }>('/vyapi/user/qqAuthBind', {
  yes: 'code',
})
/** Binds a phone or address to the login of an Apple account. */
export const iosBindPhone = send<
  { phone: string; quick_verify: string; type: Contact; invite_code: string },
  LoginResult
>('/vyapi/user/iosBindPhone', { lost: codeLost })
/** Logs in a member who comes from a partner's website. */
export const userWebsiteAutoLogin = post<
  { appKey?: string; endtimestamp?: string; user_token?: string; token?: string; sign?: string },
  LoginResult
>('/commonapi/User/userWebsiteAutoLogin', {
  defaults: { appKey: '', endtimestamp: '', user_token: '', token: '', sign: '' },
})
export const dingdingLogin = post<{ code: string; from?: string }, LoginResult>(
  'vyapi/dingding/dingding_login',
  { defaults: { from: 'h5' } },
)
export const flyLogin = post<{ code: string }, LoginResult>('/vyapi/fly_login/login')
export const qqPhone = send<{ phone: string; verify: string }, LoginResult>('/vyapi/qq/phone', {
  always: { model: 'mobile', type: 'bind' },
  lost: codeLost,
})
export const appWeixinLogin = post<WechatProof, LoginResult>('/vyapi/weixin/app_weixin_login')
/** Logs in with the code that the member brings back from WeChat's web page. */
export const weChatOauth = post<{ code: string; platform: string; invite_code: string }, LoginResult>(
  '/vyapi/Weixin/weChatOauth',
  { request: { withoutDevice: true } },
)
export const weixinVerify = send<{ phone: string }>('/vyapi/Weixin/Verify', { yes: 'ok' })
/** `is_invite`: the account still wants an invite code. */
export const checkVerify = send<
  { phone: string; quick_verify: string; type: 'mobile' | 'email' },
  { is_invite?: Flag }
>('/vyapi/Weixin/checkVerify', { yes: 'ok', lost: codeLost })
/** Binds a phone to an outside account's login. */
export const weixinPhone = send<{ phone: string; invite_code: string; model: Contact }, LoginResult>(
  '/vyapi/Weixin/phone',
  { always: { type: 1 }, request: { withoutDevice: true } },
)
export const weixinAppWechatBind = send<WechatProof, { name: string }>('/vyapi/weixin/appWechatBind', {
  yes: 'ok',
})
export const weChatBindDel = send('/vyapi/Weixin/weChatBindDel')
