/*
 * Answers calls about a member's account: linked outside services, login by a partner's signed
 * address, and closing the account. Apart from the partner login, the handlers work on the record
 * that ownAccount returns. In its `outside` map a key means that the service is linked, and the
 * value is the name shown there. Closing an account takes a name that belongs to it and a code
 * sent to that name, and only then does the member leave.
 */
import type { OutsideAccount } from '@/api/account'
import { type Call, type Paths, flag, ok, refuse } from '../call'
import { decipher } from '../cipher'
import { leave } from '../members/leaving'
import { loginResult } from '../members/login'
import { ownAccount, sendCode, wrongCode } from './login'

const signs: OutsideAccount['sign'][] = ['weixin', 'dingding', 'apple_id', 'qy_weixin', 'fly', 'QQ']

/** Other names that the call to unbind uses for some services. */
const otherNames: Record<string, OutsideAccount['sign']> = { ios: 'apple_id', wechat: 'qy_weixin' }

function unbind(call: Call, sign: OutsideAccount['sign']) {
  const account = ownAccount(call)
  if (!account.phone && !account.email) return refuse('请先绑定手机号或邮箱，再解绑')
  // The key has to go, not just its value, because the list of services tests `sign in outside`.
  delete account.outside[sign]
  return ok({ info: '解绑成功' })
}

/** A partner's website signs the member and the time limit: "member-12" with `encipher('member-12 1893456000')`. */
function partnerLogin(call: Call) {
  const { site, fields } = call
  const { user_token, endtimestamp, sign } = fields
  const member = site.member(/^member-(\d+)$/.exec(String(user_token))?.[1])
  if (!member || decipher(sign) !== `${user_token} ${endtimestamp}`) return refuse('签名错误')
  // The limit counts seconds and Date.now() milliseconds. Text that is no number becomes NaN,
  // which compares as false and so counts as expired.
  return Number(endtimestamp) * 1000 > Date.now() ? ok(loginResult(call, member)) : refuse('登录链接已过期')
}

/** The settings of a member's account. */
export const account: Paths = {
  'vyapi/user/thirdPartyBindList': call => {
    const { outside } = ownAccount(call)
    return ok(signs.map(sign => ({ sign, name: outside[sign] ?? '', is_bind: flag(sign in outside) })))
  },
  'vyapi/user/unbindThirdAccount': call => {
    const type = String(call.fields.type)
    // Aliases come first, so "wechat" means qy_weixin here, while "weixin" is found in signs under
    // its own name.
    const sign = otherNames[type] ?? signs.find(sign => sign === type)
    return sign ? unbind(call, sign) : refuse('账号类型不存在')
  },
  'vyapi/Weixin/weChatBindDel': call => unbind(call, 'weixin'),
  /** WeCom's codes begin with "wecom" here. */
  'vyapi/user/weComBindByCode': call => {
    const { outside } = ownAccount(call)
    if (!/^wecom/.test(String(call.fields.code))) return refuse('授权码已失效，请重新授权')
    outside.qy_weixin = '兰亭企业成员'
    return ok('绑定成功')
  },

  'commonapi/User/userWebsiteAutoLogin': partnerLogin,
  'vyapi/user/apply_cancellation': call =>
    call.site.member(ownAccount(call).uid)?.admin
      ? { code: 200, msg: 'error', data: '管理员账号不能注销，请先移交管理权限' }
      : ok('可以注销'),
  'vyapi/user/sendCancellationCode': call => {
    const { phone } = ownAccount(call)
    return decipher(call.fields.phone) === phone ? sendCode(call.site, phone) : refuse('手机号与账号不符')
  },
  'vyapi/user/submitCancellation': call => {
    const { site, fields } = call
    const account = ownAccount(call)
    const name = decipher(fields.phone)
    if (![account.phone, account.email].includes(name)) return refuse('手机号或邮箱与账号不符')
    // The name has been matched with the account by now, so a code is never used up for a name
    // that belongs to somebody else.
    if (!site.codes.use(name, fields.quick_verify)) return wrongCode(site, name)
    leave(site, account.uid)
    return ok({ info: '注销成功' })
  },
}
