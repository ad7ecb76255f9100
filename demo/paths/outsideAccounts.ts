import type { OutsideAccount } from '@/api/account'
import { type Call, type Paths, flag, ok, refuse } from '../call'
import { loginResult } from '../members/login'
import { appAddress } from '../pictures'
import { newAccount, ownAccount } from './login'

type Sign = OutsideAccount['sign']

/** The name in a token or code of another service. Here they are plain texts: "weixin-小鹿" is what WeChat gives 小鹿. */
const nameIn = (proof: unknown, sign: Sign) =>
  String(proof).startsWith(`${sign}-`) ? String(proof).slice(sign.length + 1) : undefined

const refused = refuse('授权已失效，请重新授权')

/** Why some services can't be used to register, only to log in. */
const closed: Partial<Record<Sign, string>> = {
  apple_id: '未开通ios一键注册',
  dingding: '未开通钉钉注册',
  fly: '未开通飞书注册',
  weixin: '未开通微信注册',
}

/** Logs in a member of another service. The first time they get an account without a number or address. */
function enter(call: Call, sign: Sign, proof: unknown) {
  const { site } = call
  const name = nameIn(proof, sign)
  if (!name) return refused
  const known = site.accounts.find(({ outside }) => outside[sign] === name)
  const isClosed = Object.values(site.configuration.login_set ?? []).some(
    method => method.sign === sign && method.is_register === 0,
  )
  if (!known && isClosed) return refuse(closed[sign] ?? '该账号尚未注册')
  const account = known ?? newAccount(site, name, { outside: { [sign]: name }, invited: false })
  const member = site.member(account.uid)
  if (!member) return refuse('该账号已被禁用')
  // Members who skip the binding are asked again at the next login.
  const { phone, email, invited } = account
  return ok({ ...loginResult(call, member), is_new: flag(!phone && !email && !invited) })
}

function bind(call: Call, sign: Sign, proof: unknown) {
  const name = nameIn(proof, sign)
  if (!name) return refused
  const own = ownAccount(call)
  const owner = call.site.accounts.find(({ outside }) => outside[sign] === name)
  if (owner && owner !== own) return refuse('该账号已绑定其他用户')
  own.outside[sign] = name
  return ok({ name, info: '绑定成功' })
}

const identity = (info: unknown) => Object(info).identityToken

/** Logging in with accounts of other services, and binding them. */
export const outsideAccounts: Paths = {
  'vyapi/weixin/app_weixin_login': call => enter(call, 'weixin', call.fields.access_token),
  'vyapi/Weixin/weChatOauth': call => enter(call, 'weixin', call.fields.code),
  'vyapi/user/ios_login': call => enter(call, 'apple_id', identity(call.fields.info)),
  'vyapi/user/qqAuthLogin': call => enter(call, 'QQ', call.fields.access_token),
  'vyapi/dingding/dingding_login': call => enter(call, 'dingding', call.fields.code),
  'vyapi/fly_login/login': call => enter(call, 'fly', call.fields.code),
  'vyapi/user/dingTalkLoginUrl': () => ok({ url: `${appAddress}dingtalk` }),

  'vyapi/weixin/appWechatBind': call => bind(call, 'weixin', call.fields.access_token),
  'vyapi/user/appleIdBind': call => bind(call, 'apple_id', identity(call.fields.info)),
  'vyapi/user/qqAuthBind': call => bind(call, 'QQ', call.fields.access_token),
  'vyapi/user/dingTalkBind': call => bind(call, 'dingding', call.fields.code),
}
